import { nextDateForDayOfMonth, parseDateValue } from '../../data/dates.ts';
import { addDays, localDay } from '../../data/days.ts';
import type { ContaPagar } from '../conta-pagar-record.ts';

const LONGEST_DELAY_DAYS = 10;

type Bill = Pick<ContaPagar, 'vencimento' | 'tipo_conta' | 'colaborador_id'>;

/**
 * A salary counts for the month in which it falls due. One that is paid some days late belongs to the last pay day, unless that
 * month has its salary already.
 */
export function salaryDueDay(
  { id, payDay }: { id: string; payDay: number },
  bills: readonly Bill[] | undefined,
  today: string,
): string {
  const recent = nextPayDay(payDay, addDays(today, -LONGEST_DELAY_DAYS));
  const isMonthOpen = bills?.every(({ vencimento, tipo_conta, colaborador_id }) => {
    const isOfMember = tipo_conta === 'salario_colaborador' && colaborador_id === id;
    return !isOfMember || monthOf(vencimento) !== monthOf(recent);
  });
  return isMonthOpen ? recent : nextPayDay(payDay, today);
}

function nextPayDay(payDay: number, from: string): string {
  return localDay(nextDateForDayOfMonth(payDay, parseDateValue(from) ?? undefined));
}

const monthOf = (day: string) => day.slice(0, 'yyyy-mm'.length);
