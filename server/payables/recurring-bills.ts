import { addDays, earliestDay, todaySaoPaulo } from '../../src/renderer/data/days.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { DAYS_AHEAD, newBill } from './bill-status.ts';
import { contasPagar } from './records/contas-pagar.ts';
import { type ContaRecorrente, contasRecorrentes } from './records/contas-recorrentes.ts';

type Rule = Pick<ContaRecorrente, 'frequencia' | 'dia' | 'dias_semana' | 'primeira_data' | 'fim_data'>;

/**
 * Makes the bills of every rule up to the end of this month, and in its last three days those of the whole next one, whose first
 * are about to be due. A day that had its bill never gets another.
 */
export function makeRecurringBills({ company, now }: Pick<LoggedInCall, 'company' | 'now'>): void {
  const today = todaySaoPaulo(new Date(now));
  const monthEnd = dayOfMonth(addDays(today, DAYS_AHEAD).slice(0, 7), 31);
  for (const rule of company.list(contasRecorrentes)) {
    // One that ends may still be prolonged.
    const last = earliestDay(rule.fim_data ?? '', monthEnd);
    if (rule.excluido || rule.gerada_ate >= last) continue;
    const from = rule.gerada_ate ? addDays(rule.gerada_ate, 1) : rule.primeira_data;
    const days = occurrences(rule, from, last);
    // One without a bill so far may still be moved to an earlier day.
    if (!rule.gerada_ate && days.length === 0) continue;
    for (const vencimento of days) {
      const { descricao, valor, tipo_conta, categoria_id, fornecedor_id, colaborador_id, observacoes } = rule;
      const bill = { descricao, valor, tipo_conta, categoria_id, fornecedor_id, colaborador_id, observacoes };
      company.insert(contasPagar, newBill({ ...bill, vencimento, tipo: 'recorrente' }, today));
    }
    company.update(contasRecorrentes, rule.id, { gerada_ate: last });
  }
}

/** The days of a rule within these two, both included. */
export function occurrences(rule: Rule, from: string, to: string): string[] {
  const { frequencia, dias_semana, primeira_data, fim_data } = rule;
  const first = from > primeira_data ? from : primeira_data;
  const last = fim_data && fim_data < to ? fim_data : to;
  if (frequencia === 'semanal') return daysBetween(first, last).filter((day) => dias_semana?.includes(weekday(day)));

  const days = monthsBetween(first, last)
    .filter((month) => frequencia === 'mensal' || month.slice(5) === primeira_data.slice(5, 7))
    .map((month) => dayOfMonth(month, frequencia === 'mensal' ? rule.dia : Number(primeira_data.slice(8))));
  return days.filter((day) => day >= first && day <= last);
}

function daysBetween(first: string, last: string): string[] {
  const days: string[] = [];
  for (let day = first; day <= last; day = addDays(day, 1)) days.push(day);
  return days;
}

function monthsBetween(first: string, last: string): string[] {
  const months: string[] = [];
  for (let month = first.slice(0, 7); month <= last.slice(0, 7); month = nextMonth(month)) months.push(month);
  return months;
}

function nextMonth(month: string): string {
  return addDays(`${month}-28`, 4).slice(0, 7);
}

/** The 31st of a shorter month is its last day. */
function dayOfMonth(month: string, day: number): string {
  const lastDay = Number(addDays(`${nextMonth(month)}-01`, -1).slice(8));
  return `${month}-${String(Math.min(day, lastDay)).padStart(2, '0')}`;
}

function weekday(day: string): number {
  return new Date(`${day}T00:00Z`).getUTCDay();
}
