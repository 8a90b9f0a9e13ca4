/*
 * Defines the stored service order and how it is indexed and searched. The index on orcamento_id
 * serves the lookups from a quote to its orders, such as when a pedido is linked or a quote is
 * reopened.
 */
import type {
  ItemOrdemServicoSalvo,
  OrdemServicoPrioridade,
  OrdemServicoStatus,
} from '../../../src/renderer/quotes/ordem-servico-record.ts';
import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

export interface OrdemServico extends StoredRecord {
  numero: number;
  /** The quote that it was made from. */
  orcamento_id: string | null;
  status: OrdemServicoStatus;
  prioridade: OrdemServicoPrioridade;
  cliente_id: string | null;
  /** Kept for the search. */
  cliente_nome: string | null;
  /**
   * On conversion this is the person named in the form, or else the first one on the quote.
   */
  colaborador_id: string | null;
  /** yyyy-mm-dd. */
  prazo_entrega: string | null;
  veiculo_nome: string | null;
  veiculo_placa: string | null;
  veiculo_cor: string | null;
  diagnostico: string | null;
  aparelho_modelo: string | null;
  aparelho_senha: string | null;
  aparelho_checklist: { item: string; estado: string }[] | null;
  forma_pagamento_id: string | null;
  parcelas: number | null;
  /**
   * Amounts are in centavos: 500 is R$ 5,00.
   */
  desconto_geral_centavos: number;
  valor_total_centavos: number;
  /**
   * While this is set, reopenQuote leaves the quote converted even if the order is deleted.
   */
  venda_id: string | null;
  observacoes: string | null;
  observacoes_internas: string | null;
  itens: ItemOrdemServicoSalvo[];
}

export const ordensServico = recordKind<OrdemServico>('ordens_servico', {
  indexes: ['criado_em', 'numero', 'orcamento_id'],
  search: ['cliente_nome', 'numero', 'veiculo_nome', 'veiculo_placa'],
});
