import { addDays, todaySaoPaulo } from '../../src/renderer/data/days.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { type ContaPagar, contasPagar, type StatusConta } from './records/contas-pagar.ts';

/** An unpaid bill comes due so many days before its date. */
export const DAYS_AHEAD = 3;

export function statusByDate(vencimento: string, today: string): StatusConta {
  if (vencimento < today) return 'vencida';
  return vencimento <= addDays(today, DAYS_AHEAD) ? 'vencendo' : 'pendente';
}

/** A status that was set by hand holds for its day; the next one looks at the date again. */
export function ageBills({ company, now }: Pick<LoggedInCall, 'company' | 'now'>): void {
  const today = todaySaoPaulo(new Date(now));
  const open: StatusConta[] = ['pendente', 'vencendo', 'vencida'];
  const where = { status: open, status_em: { to: addDays(today, -1) } };
  for (const { id, vencimento } of company.list(contasPagar, { where })) {
    company.update(contasPagar, id, { status: statusByDate(vencimento, today), status_em: today });
  }
}

/** The status that a change leads to, and with it the day of payment. */
export function statusChange(
  before: Pick<ContaPagar, 'status' | 'data_pagamento'>,
  status: StatusConta,
  now: string,
): Pick<ContaPagar, 'status' | 'status_em' | 'data_pagamento'> {
  const data_pagamento = status === 'pago' ? (before.data_pagamento ?? now) : null;
  return { status, status_em: todaySaoPaulo(new Date(now)), data_pagamento };
}

type GivenBill = Pick<
  ContaPagar,
  | 'descricao'
  | 'valor'
  | 'vencimento'
  | 'tipo'
  | 'tipo_conta'
  | 'categoria_id'
  | 'fornecedor_id'
  | 'colaborador_id'
  | 'observacoes'
>;

export function newBill(given: GivenBill, today: string) {
  const charges = { juros: 0, multa: 0, desconto: 0, outros_encargos: 0 };
  const status = statusByDate(given.vencimento, today);
  return { ...given, ...charges, status, status_em: today, data_pagamento: null };
}
