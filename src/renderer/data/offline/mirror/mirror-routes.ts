import { warmUpSoon } from '../../sync/sync-later.ts';
import type { AnswerMirror, MirroredAnswer } from './answer-mirror.ts';
import { mirrorCashMovement, mirrorCashStatus } from './cash-register.ts';
import { mirrorComandaBatchClosing, mirrorComandaClosing, mirrorPartialPayment } from './comanda-closing.ts';
import {
  mirrorComandaItem,
  mirrorComandaItemBatch,
  mirrorComandaItemCancel,
  mirrorComandaItemEdit,
} from './comanda-items.ts';
import {
  mirrorComanda,
  mirrorComandaCancel,
  mirrorComandaOpening,
  mirrorComandaTableChange,
  mirrorComandaUnlocking,
} from './comandas.ts';
import { mirrorCombo, mirrorComboDeletion } from './combos.ts';
import { mirrorBusinessHours, mirrorCompany, mirrorPrinters, mirrorTipoCupom } from './company.ts';
import { mirrorCustomerAddresses } from './customer-addresses.ts';
import { mirrorCreditLoad, mirrorCreditWithdrawal } from './customer-credit.ts';
import { mirrorPaymentFormSwitch } from './payment-forms.ts';
import { mirrorAutoPrintReservation, mirrorPreparationSettings } from './preparation.ts';
import {
  mirrorCatalogVisibility,
  mirrorMainPicture,
  mirrorOptionGroup,
  mirrorOptionGroupDeletion,
  mirrorProductLinks,
} from './product-details.ts';
import {
  mirrorStockMovement,
  readMovedProductBack,
  readPromotedProductBack,
  readPromotionsBack,
} from './product-read-back.ts';
import { mirrorBulkPriceChange, mirrorProduct, mirrorProductDeletion } from './products.ts';
import { mirrorQuote, mirrorQuoteCancel, mirrorQuoteConversion, mirrorQuoteDeletion } from './quotes.ts';
import { mirrorDeletion, mirrorRecord } from './records.ts';
import { mirrorRegistryChange, mirrorRegistryDeletion } from './registries.ts';
import { mirrorDebtPayment, mirrorSaleBuyer, mirrorSaleUndoing } from './sale-changes.ts';
import { readSaleBack } from './sale-read-back.ts';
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
  'post /clientes/{id}/enderecos': mirrorCustomerAddresses,
  'patch /clientes/{id}/enderecos/{enderecoId}': mirrorCustomerAddresses,
  'delete /clientes/{id}/enderecos/{enderecoId}': mirrorCustomerAddresses,
  'post /clientes/{id}/credit': mirrorCreditLoad,
  'post /clientes/{id}/credit/debit': mirrorCreditWithdrawal,

  'post /vendas': mirrorSale,
  'post /vendas/{id}/abatimento': mirrorDebtPayment,
  'post /vendas/{id}/cancelar': mirrorSaleUndoing('cancelado'),
  'post /vendas/{id}/estorno': mirrorSaleUndoing('estornado'),
  'patch /vendas/{id}/cliente': mirrorSaleBuyer,
  'patch /vendas/{id}/consumidor': mirrorSaleBuyer,

  'post /produtos': mirrorProduct,
  'patch /produtos/{id}': mirrorProduct,
  'delete /produtos/{id}': mirrorProductDeletion,
  'post /produtos/precos-em-lote': mirrorBulkPriceChange,
  'post /produtos/precos-em-lote/{id}/desfazer': mirrorBulkPriceChange,
  'patch /produtos/{id}/imagens/{imagemId}/principal': mirrorMainPicture,
  'patch /produtos/{id}/catalogo': mirrorCatalogVisibility,
  'patch /produtos/{id}/componentes': mirrorProductLinks,
  'patch /produtos/componentes/grupos/{id}': mirrorOptionGroup,
  'delete /produtos/componentes/grupos/{id}': mirrorOptionGroupDeletion,

  'post /estoque/movimentos': mirrorStockMovement,

  'post /produtos/combos': mirrorCombo,
  'patch /produtos/combos/{id}': mirrorCombo,
  'delete /produtos/combos/{id}': mirrorComboDeletion,

  'post /servicos': mirrorRecord('servicos'),
  'patch /servicos/{id}': mirrorRecord('servicos'),
  'delete /servicos/{id}': mirrorDeletion('servicos'),

  'post /categorias': mirrorRecord('categorias'),
  'patch /categorias/{id}': mirrorRegistryChange('categorias'),
  'delete /categorias/{id}': mirrorRegistryDeletion('categorias'),
  'post /fornecedores': mirrorRecord('fornecedores'),
  'patch /fornecedores/{id}': mirrorRegistryChange('fornecedores'),
  'delete /fornecedores/{id}': mirrorRegistryDeletion('fornecedores'),
  'post /localizacoes': mirrorRecord('localizacoes'),
  'patch /localizacoes/{id}': mirrorRegistryChange('localizacoes'),
  'delete /localizacoes/{id}': mirrorRegistryDeletion('localizacoes'),
  'patch /marcas/{id}': mirrorRegistryChange('marcas'),
  'delete /marcas/{id}': mirrorRegistryDeletion('marcas'),
  'post /estacoes-preparo': mirrorRecord('estacoes_preparo'),
  'patch /estacoes-preparo/{id}': mirrorRecord('estacoes_preparo'),
  'delete /estacoes-preparo/{id}': mirrorDeletion('estacoes_preparo'),

  'post /orcamentos': mirrorQuote,
  'patch /orcamentos/{id}': mirrorQuote,
  'patch /orcamentos/{id}/status': mirrorQuote,
  'post /orcamentos/{id}/cancelar': mirrorQuoteCancel,
  'post /orcamentos/{id}/converter-os': mirrorQuoteConversion,
  'delete /orcamentos/{id}': mirrorQuoteDeletion,

  'post /comandas/mesas': mirrorRecord('mesas'),
  'put /comandas/mesas/{id}': mirrorRecord('mesas'),
  'delete /comandas/mesas/{id}': mirrorDeletion('mesas', 2),

  'get /comandas/configuracoes': null,
  'put /comandas/configuracoes': mirrorRecord('comandas_configuracoes'),
  'get /comandas/{id}': mirrorComanda,
  'post /comandas': mirrorComandaOpening,
  'patch /comandas/{id}': mirrorComanda,
  'post /comandas/{id}/liberar': mirrorComandaUnlocking,
  'put /comandas/{id}/trocar-mesa': mirrorComandaTableChange,
  'post /comandas/{id}/cancelar': mirrorComandaCancel,
  'post /comandas/{id}/fechar': mirrorComandaClosing,
  'post /comandas/fechar-lote': mirrorComandaBatchClosing,
  'post /comandas/{id}/pagamentos-parciais': mirrorPartialPayment,
  'post /comandas/{id}/itens': mirrorComandaItem,
  'post /comandas/{id}/itens/lote': mirrorComandaItemBatch,
  'put /comandas/{id}/itens/{itemId}': mirrorComandaItemEdit,
  'delete /comandas/{id}/itens/{itemId}': mirrorComandaItemCancel,

  'put /itens-preparo/configuracoes': mirrorPreparationSettings,
  'post /itens-preparo': mirrorRecord('itens_preparo'),
  'put /itens-preparo/{id}': mirrorRecord('itens_preparo'),
  'patch /itens-preparo/{id}/status': mirrorRecord('itens_preparo'),
  'delete /itens-preparo/{id}': mirrorDeletion('itens_preparo'),
  'post /itens-preparo/impressao-documentos/historico': mirrorRecord('impressao_documentos_historico'),
  'post /itens-preparo/impressao-documentos/auto-reservar': mirrorAutoPrintReservation,

  'post /pagamentos/ativar': mirrorPaymentFormSwitch({ ativo: true }),
  'post /pagamentos/desativar': mirrorPaymentFormSwitch({ ativo: false }),
  'post /pagamentos/ativar-online': mirrorPaymentFormSwitch({ ativo_online: true }),
  'post /pagamentos/desativar-online': mirrorPaymentFormSwitch({ ativo_online: false }),

  'get /empresa/impressao': mirrorPrinters,
  'patch /empresa/impressao': mirrorPrinters,
  'patch /empresa/tipo-cupom': mirrorTipoCupom,
  'post /empresa/horarios-funcionamento': mirrorBusinessHours,
  'patch /empresa/catalogo': null,
  'patch /empresa/{id}': mirrorCompany,
};

/** For requests that make or undo a sale among other things: their answer doesn't tell all that it changed. */
const loadEverything = ({ companyId }: MirroredAnswer) => warmUpSoon(companyId);

/** The requests after which the changed record is read back from the server, outside the turn of any write. */
export const readBackRoutes: Readonly<Record<string, (answer: MirroredAnswer) => Promise<void>>> = {
  'post /vendas/{id}/abatimento': readSaleBack,
  'post /vendas/{id}/cancelar': readSaleBack,
  'post /vendas/{id}/estorno': readSaleBack,
  'post /vendas/{id}/itens/cancelar': readSaleBack,
  'post /vendas/{id}/itens/{itemId}/trocar': readSaleBack,
  'patch /vendas/{id}/pagamentos/{pagamentoId}/forma': readSaleBack,
  'patch /vendas/{id}/cliente': readSaleBack,

  'post /estoque/movimentos': readMovedProductBack,
  'post /produtos/{id}/promocao': readPromotedProductBack,
  'put /produtos/promocao/{id}': readPromotionsBack,
  'delete /produtos/promocao/{id}': readPromotionsBack,

  'post /orcamentos/{id}/cancelar': loadEverything,
  'post /agendamentos/{id}/converter': loadEverything,
  'delete /agendamentos/{id}': loadEverything,
  'post /contratos': loadEverything,
  'patch /contratos/{id}/status': loadEverything,
  'post /hospedagem/estadias/{id}/fechar': loadEverything,
  'post /hospedagem/estadias/{id}/faturar-mes': loadEverything,
};
