import { parseDateValue } from '../../data/dates.ts';
import { REMINDER_MONTH_NAMES } from '../../shell/reminders/month-names.ts';
import type { Option } from '../../shell/ui/fields/option-keys.ts';
import type { ContaPagar } from '../conta-pagar-record.ts';

/** Each is a value, or "all". */
export interface BillFilters {
  /** "1" to "12". */
  month: string;
  year: string;
  /** Kept with its name: a search may leave no bill that tells it. */
  category: Option;
}

export const ALL = 'all';
const ALL_CATEGORIES: Option = { value: ALL, label: 'Todas as categorias' };

export function presentMonth(now = new Date()): BillFilters {
  return { month: String(now.getMonth() + 1), year: String(now.getFullYear()), category: ALL_CATEGORIES };
}

export type FilteredBill = Pick<ContaPagar, 'vencimento' | 'categoria_id'>;

/** A bill whose date can't be read passes every month and year. */
export function filterBills<Bill extends FilteredBill>(
  contas: readonly Bill[],
  { month, year, category }: BillFilters,
): Bill[] {
  return contas.filter(({ vencimento, categoria_id }) => {
    if (category.value !== ALL && categoria_id !== category.value) return false;
    const due = parseDateValue(vencimento);
    if (!due) return true;
    const isInMonth = month === ALL || due.getMonth() + 1 === Number(month);
    return isInMonth && (year === ALL || due.getFullYear() === Number(year));
  });
}

/** Tells of a saved bill that the filters keep off the board, or it would be entered again. */
export function hiddenBillText(bill: FilteredBill, filters: BillFilters): string | null {
  const due = parseDateValue(bill.vencimento);
  if (!due || filterBills([bill], filters).length > 0) return null;
  return `Está em ${REMINDER_MONTH_NAMES[due.getMonth()]?.toLowerCase()} de ${due.getFullYear()}, fora dos filtros do quadro.`;
}

/** Newest first. The chosen one stays on offer. */
export function yearOptions(contas: readonly ContaPagar[], chosen: string): Option[] {
  const years = new Set(contas.flatMap(({ vencimento }) => parseDateValue(vencimento)?.getFullYear() ?? []));
  if (chosen !== ALL) years.add(Number(chosen));
  const options = [...years].sort((one, other) => other - one).map((year) => ({ value: `${year}`, label: `${year}` }));
  return [{ value: ALL, label: 'Todos os anos' }, ...options];
}

/** The chosen one stays on offer. */
export function categoryOptions(contas: readonly ContaPagar[], chosen: Option): Option[] {
  const names = new Map<string, string>();
  for (const { categoria_id, categoria_nome } of contas) {
    if (categoria_id && categoria_nome) names.set(categoria_id, categoria_nome);
  }
  if (chosen.value !== ALL && !names.has(chosen.value)) names.set(chosen.value, chosen.label);
  return [ALL_CATEGORIES, ...[...names].map(([value, label]) => ({ value, label }))];
}
