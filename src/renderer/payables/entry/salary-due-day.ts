import { nextDateForDayOfMonth, parseDateValue } from '../../data/dates.ts';
import { addDays, earliestDay, localDay } from '../../data/days.ts';
import type { ContaPagar } from '../conta-pagar-record.ts';

const LONGEST_DELAY_DAYS = 10;

type Bill = Pick<ContaPagar, 'vencimento' | 'tipo_conta' | 'colaborador_id'>;

interface PaidMember {
  id: string;
  /** Of the month. */
  payDays: readonly number[];
}

/**
 * A salary counts for the month in which it falls due. One that is paid some days late belongs to the last pay day, unless that
 * has its salary already.
 */
export function salaryDueDay({ id, payDays }: PaidMember, bills: readonly Bill[] | undefined, today: string): string {
  const nextFrom = (day: string) => earliestDay(...payDays.map((payDay) => nextPayDay(payDay, day)));
  if (!bills) return nextFrom(today);
  const paidMonths = bills
    .filter(({ tipo_conta, colaborador_id }) => tipo_conta === 'salario_colaborador' && colaborador_id === id)
    .map(({ vencimento }) => monthOf(vencimento));
  const since = addDays(today, -LONGEST_DELAY_DAYS);
  if (payDays.length > 1) return firstUnpaidDay(payDays, paidMonths, since);

  const recent = nextFrom(since);
  return paidMonths.includes(monthOf(recent)) ? nextFrom(today) : recent;
}

/** A month's salaries settle its earliest pay days. */
function firstUnpaidDay(payDays: readonly number[], paidMonths: readonly string[], since: string): string {
  const month = monthOf(since);
  const paid = paidMonths.filter((one) => one === month).length;
  const days = payDays.map((payDay) => nextPayDay(payDay, `${month}-01`)).sort();
  const nextMonth = `${monthOf(addDays(`${month}-28`, 4))}-01`;
  return days.slice(paid).find((day) => day >= since) ?? firstUnpaidDay(payDays, paidMonths, nextMonth);
}

function nextPayDay(payDay: number, from: string): string {
  return localDay(nextDateForDayOfMonth(payDay, parseDateValue(from) ?? undefined));
}

const monthOf = (day: string) => day.slice(0, 'yyyy-mm'.length);
