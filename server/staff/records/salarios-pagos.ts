import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** A salary, or a part of one, that a member has received. */
export interface SalarioPago extends StoredRecord {
  colaborador_id: string;
  valor_centavos: number;
  /** yyyy-mm-dd, as is the day of the payment. */
  vencimento: string;
  data_pagamento: string | null;
  observacoes: string | null;
}

export const salariosPagos = recordKind<SalarioPago>('salarios_pagos');
