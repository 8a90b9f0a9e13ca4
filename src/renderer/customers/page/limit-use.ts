import { toCentavos } from '../../data/money.ts';
import type { Cliente } from '../cliente-record.ts';

export interface LimitUse {
  /** Above 100 for a debt beyond the limit. */
  percent: number;
  level: 'none' | 'low' | 'medium' | 'high';
}

/** How much of a customer's limit their debt takes. Without a limit, nothing. */
export function limitUse(customer: Pick<Cliente, 'saldo_devedor' | 'limite_devedor'>): LimitUse {
  const limit = toCentavos(customer.limite_devedor);
  const percent = limit > 0 ? (toCentavos(customer.saldo_devedor) * 100) / limit : 0;
  return { percent, level: percent > 80 ? 'high' : percent > 50 ? 'medium' : percent > 0 ? 'low' : 'none' };
}
