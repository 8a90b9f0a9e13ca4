import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

export type StatusConta = 'pendente' | 'vencendo' | 'vencida' | 'pago';

/** Amounts are reais. */
export interface ContaPagar extends StoredRecord {
  descricao: string;
  valor: number;
  /** yyyy-mm-dd. */
  vencimento: string;
  status: StatusConta;
  /** The day (yyyy-mm-dd) on which the status was last worked out or set. */
  status_em: string;
  tipo: 'manual' | 'recorrente';
  tipo_conta: string;
  categoria_id: string | null;
  fornecedor_id: string | null;
  colaborador_id: string | null;
  observacoes: string | null;
  juros: number;
  multa: number;
  desconto: number;
  outros_encargos: number;
  data_pagamento: string | null;
}

export const contasPagar = recordKind<ContaPagar>('contas_pagar', {
  indexes: ['vencimento', 'data_pagamento', 'status_em'],
});
