import type { Records } from '../frame/records.ts';
import type { Store } from '../frame/store.ts';
import { type Venda, vendas } from '../sales/records/vendas.ts';

/** From the first to the last moment, in ISO; without a limit where one is missing. */
interface Span {
  from?: string;
  to?: string;
}

/**
 * The sales of a span that were neither cancelled nor refunded, oldest first. A report makes several calls for the same span
 * at once, and a year of sales takes long to read: the latest reading serves every span within it until a sale changes.
 */
export function salesBetween(store: Store, company: Records, { from, to }: Span): readonly Venda[] {
  const [start, end] = [from ?? '', to ?? '9999'];
  const lastChange = company.first(vendas, { sort: '-atualizado_em' })?.atualizado_em;
  const state = `${company.companyId} ${company.count(vendas)} ${lastChange}`;
  const known = latest.get(store);
  if (known?.state === state && known.start <= start && known.end >= end) {
    const isSame = known.start === start && known.end === end;
    return isSame ? known.sales : known.sales.filter(({ criado_em }) => criado_em >= start && criado_em <= end);
  }

  const sales = company
    .list(vendas, { where: { criado_em: { from, to } }, sort: 'criado_em' })
    .filter(({ status }) => status === 'concluida');
  latest.set(store, { state, start, end, sales });
  return sales;
}

const latest = new WeakMap<Store, { state: string; start: string; end: string; sales: readonly Venda[] }>();
