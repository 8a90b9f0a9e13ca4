import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** A PIX Online charge at the payment gateway. */
export interface CobrancaPix extends StoredRecord {
  valor_centavos: number;
  /** A registered customer; absent in older records. */
  cliente_id?: string | null;
  status_pagamento: 'pendente' | 'pago';
}

export const cobrancasPix = recordKind<CobrancaPix>('cobrancas_pix');
