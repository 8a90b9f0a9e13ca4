import { parseDateValue } from '../../data/dates.ts';
import type { Option } from '../../shell/ui/fields/option-keys.ts';
import type { ContaPagar } from '../conta-pagar-record.ts';

/** Each is a value, or "all". */
export interface BillFilters {
  /** "1" to "12". */
  month: string;
  year: string;
  category: string;
}

export const ALL = 'all';

export function presentMonth(now = new Date()): BillFilters {
  return { month: String(now.getMonth() + 1), year: String(now.getFullYear()), category: ALL };
}

/** A bill whose date can't be read passes every month and year. */
export function filterBills(contas: readonly ContaPagar[], { month, year, category }: BillFilters): ContaPagar[] {
  return contas.filter(({ vencimento, categoria_id }) => {
    if (category !== ALL && categoria_id !== category) return false;
    const due = parseDateValue(vencimento);
    if (!due) return true;
    const isInMonth = month === ALL || due.getMonth() + 1 === Number(month);
    return isInMonth && (year === ALL || due.getFullYear() === Number(year));
  });
}

/** Newest first. The chosen one stays on offer. */
export function yearOptions(contas: readonly ContaPagar[], chosen: string): Option[] {
  const years = new Set(contas.flatMap(({ vencimento }) => parseDateValue(vencimento)?.getFullYear() ?? []));
  if (chosen !== ALL) years.add(Number(chosen));
  const options = [...years].sort((one, other) => other - one).map((year) => ({ value: `${year}`, label: `${year}` }));
  return [{ value: ALL, label: 'Todos os anos' }, ...options];
}

export function categoryOptions(contas: readonly ContaPagar[]): Option[] {
  const names = new Map<string, string>();
  for (const { categoria_id, categoria_nome } of contas) {
    if (categoria_id && categoria_nome) names.set(categoria_id, categoria_nome);
  }
  return [{ value: ALL, label: 'Todas as categorias' }, ...[...names].map(([value, label]) => ({ value, label }))];
}
