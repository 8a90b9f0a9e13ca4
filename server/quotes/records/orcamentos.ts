import type { AparelhoChecklistItem } from '../../../src/renderer/quotes/aparelho-record.ts';
import type {
  OrcamentoStatus,
  TipoDescontoItem,
  TipoItemOrcamento,
} from '../../../src/renderer/quotes/orcamento-record.ts';
import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** A quote with its lines. What it tells of customer, staff and company is read when it is answered. */
export interface Orcamento extends StoredRecord {
  numero: number;
  status: OrcamentoStatus;
  pedido_id: string | null;
  usuario_id: string;
  responsavel_criacao_id: string;
  cliente_id: string | null;
  /** Kept for the search. */
  cliente_nome: string | null;
  colaborador_ids: string[];
  validade: string | null;
  observacoes: string | null;
  observacoes_internas: string | null;
  forma_pagamento_id: string | null;
  observacoes_pagamento: string | null;
  parcelas: number | null;
  valor_entrada_centavos: number | null;
  veiculo_nome: string | null;
  veiculo_cor: string | null;
  veiculo_placa: string | null;
  veiculo_km: number | null;
  veiculo_ano: number | null;
  evidencias_fotos: string[] | null;
  aparelho_modelo: string | null;
  aparelho_senha: string | null;
  aparelho_checklist: AparelhoChecklistItem[] | null;
  subtotal_centavos: number;
  /** Of the lines and of the whole quote. */
  total_descontos_centavos: number;
  desconto_geral_centavos: number;
  valor_total_centavos: number;
  venda_id: string | null;
  motivo_cancelamento: string | null;
  /** When its form was last saved; none yet since it was made. */
  editado_em?: string;
  itens: ItemOrcamento[];
}

export interface ItemOrcamento {
  id: string;
  tipo: TipoItemOrcamento;
  produto_id: string | null;
  servico_id: string | null;
  descricao: string;
  quantidade: number;
  preco_unitario_centavos: number;
  /** Of the whole line. */
  desconto_centavos: number;
  desconto_tipo: TipoDescontoItem;
  desconto_percentual: number | null;
  codigo_tributacao_nacional: string | null;
  custo_unitario_centavos: number | null;
}

export const orcamentos = recordKind<Orcamento>('orcamentos', {
  indexes: ['criado_em', 'numero', 'status', 'venda_id'],
  search: ['cliente_nome', 'numero'],
});
