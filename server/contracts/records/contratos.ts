import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** What lists show. Its clauses and pieces are kept on their own, so that thousands of contracts are read at once. */
export interface Contrato extends StoredRecord {
  /** Counted per company. */
  numero: number;
  modelo_id: string | null;
  modelo_nome: string | null;
  cliente_id: string | null;
  tipo: string;
  status: StatusContrato;
  /** Days as yyyy-mm-dd. */
  data_inicio: string | null;
  data_fim: string | null;
  data_vencimento: string | null;
  valor_subtotal_centavos: number;
  valor_desconto_centavos: number;
  valor_caucao_centavos: number;
  valor_total_centavos: number;
  caucao_venda_id: string | null;
  caucao_numero_venda: number | null;
  venda_id: string | null;
  numero_venda: number | null;
}

export type StatusContrato = 'aberto' | 'entregue' | 'finalizado' | 'cancelado';

/** Has the id of its contract. */
export interface TextoContrato extends StoredRecord {
  texto_snapshot: string;
  observacoes: string | null;
  /** Free, but for how the contract is paid. */
  configuracoes_json: PagamentoContrato & Record<string, unknown>;
}

export interface PagamentoContrato {
  forma_pagamento_codigo?: string | null;
  forma_pagamento_locacao_codigo?: string | null;
  forma_pagamento_caucao_codigo?: string | null;
  parcelas?: number | null;
}

export interface ItemContrato extends StoredRecord {
  contrato_id: string;
  /** Null for an extra charge. */
  produto_id: string | null;
  produto_nome: string | null;
  descricao: string;
  quantidade: number;
  valor_unitario_centavos: number;
  valor_total_centavos: number;
  cor: string | null;
  tamanho: string | null;
  observacoes: string | null;
  /** Promised, or with the customer. Null for what the contract doesn't hold. */
  retencao: 'reservado' | 'alocado' | null;
}

export const contratos = recordKind<Contrato>('contratos', { indexes: ['numero', 'status'] });
export const textosContrato = recordKind<TextoContrato>('textos_contrato');
export const itensContrato = recordKind<ItemContrato>('itens_contrato', { indexes: ['contrato_id', 'produto_id'] });
