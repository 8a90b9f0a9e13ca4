import type { AnswerMirror } from './answer-mirror.ts';
import { mirrorCashMovement, mirrorCashStatus } from './cash-register.ts';
import { mirrorComandaClosing } from './comanda-closing.ts';
import { mirrorComandaItem, mirrorComandaItemBatch, mirrorComandaItemCancel } from './comanda-items.ts';
import { mirrorComanda, mirrorComandaOpening, mirrorComandaTableChange } from './comandas.ts';
import { mirrorBusinessHours, mirrorCompany, mirrorPrinters, mirrorTipoCupom } from './company.ts';
import { mirrorCustomerCredit } from './customer-credit.ts';
import { mirrorAutoPrintReservation, mirrorPreparationSettings } from './preparation.ts';
import { mirrorBulkPriceChange, mirrorProduct, mirrorProductDeletion } from './products.ts';
import { mirrorQuote, mirrorQuoteDeletion } from './quotes.ts';
import { mirrorDeletion, mirrorRecord } from './records.ts';
import { mirrorSale } from './sales.ts';

/**
 * The requests whose answers are kept. {id} stands for exactly one segment, and the first fitting form counts; null is for a
 * request that only looks like the next one.
 */
export const mirrorRoutes: Readonly<Record<string, AnswerMirror | null>> = {
  'get /caixa/status': mirrorCashStatus,
  'post /caixa/abertura': mirrorCashMovement,
  'post /caixa/fechamento': mirrorCashMovement,
  'post /caixa/entrada': mirrorCashMovement,
  'post /caixa/saida': mirrorCashMovement,
  'patch /caixa/continuar/{id}': mirrorCashMovement,

  'post /clientes': mirrorRecord('clientes'),
  'patch /clientes/{id}': mirrorRecord('clientes'),
  'delete /clientes/{id}': mirrorDeletion('clientes'),
  'post /clientes/{id}/credit': mirrorCustomerCredit,

  'post /vendas': mirrorSale,

  'post /produtos': mirrorProduct,
  'patch /produtos/{id}': mirrorProduct,
  'delete /produtos/{id}': mirrorProductDeletion,
  'post /produtos/precos-em-lote': mirrorBulkPriceChange,
  'post /produtos/precos-em-lote/{id}/desfazer': mirrorBulkPriceChange,

  'post /orcamentos': mirrorQuote,
  'patch /orcamentos/{id}': mirrorQuote,
  'patch /orcamentos/{id}/status': mirrorQuote,
  'delete /orcamentos/{id}': mirrorQuoteDeletion,

  'post /comandas/mesas': mirrorRecord('mesas'),
  'put /comandas/mesas/{id}': mirrorRecord('mesas'),
  'delete /comandas/mesas/{id}': mirrorDeletion('mesas', 2),

  'get /comandas/configuracoes': null,
  'get /comandas/{id}': mirrorComanda,
  'post /comandas': mirrorComandaOpening,
  'put /comandas/{id}/trocar-mesa': mirrorComandaTableChange,
  'post /comandas/{id}/fechar': mirrorComandaClosing,
  'post /comandas/{id}/itens': mirrorComandaItem,
  'post /comandas/{id}/itens/lote': mirrorComandaItemBatch,
  'put /comandas/{id}/itens/{itemId}': mirrorComandaItem,
  'delete /comandas/{id}/itens/{itemId}': mirrorComandaItemCancel,

  'put /itens-preparo/configuracoes': mirrorPreparationSettings,
  'post /itens-preparo': mirrorRecord('itens_preparo'),
  'put /itens-preparo/{id}': mirrorRecord('itens_preparo'),
  'patch /itens-preparo/{id}/status': mirrorRecord('itens_preparo'),
  'delete /itens-preparo/{id}': mirrorDeletion('itens_preparo'),
  'post /itens-preparo/impressao-documentos/historico': mirrorRecord('impressao_documentos_historico'),
  'post /itens-preparo/impressao-documentos/auto-reservar': mirrorAutoPrintReservation,

  'get /empresa/impressao': mirrorPrinters,
  'patch /empresa/impressao': mirrorPrinters,
  'patch /empresa/tipo-cupom': mirrorTipoCupom,
  'post /empresa/horarios-funcionamento': mirrorBusinessHours,
  'patch /empresa/catalogo': null,
  'patch /empresa/{id}': mirrorCompany,
};
