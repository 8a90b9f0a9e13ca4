import { toCentavos } from '../../data/money.ts';
import { isCalledOff, isPending, isUndone, saleStanding } from '../details/sale-standing.ts';
import type { NoteKind } from '../nota-fiscal-record.ts';
import type { ItemVendaDetalhe, VendaDetalhe } from '../venda-record.ts';

type Sale = Pick<VendaDetalhe, 'itens' | 'pagamentos' | 'valorTotal'>;

/** An authorised NFC-e names the items, so they stay as they are. */
export function mayChangeItems(sale: Sale, authorized: readonly NoteKind[]): boolean {
  return !isUndone(saleStanding(sale.pagamentos)) && !authorized.includes('nfce');
}

/** Only while nothing was paid, and never the last item. */
export function mayCancelItems(sale: Sale, authorized: readonly NoteKind[]): boolean {
  const counted = sale.pagamentos.filter((payment) => !isCalledOff(payment));
  return mayChangeItems(sale, authorized) && sale.itens.length > 1 && counted.length > 0 && counted.every(isPending);
}

export function productIdOf(item: ItemVendaDetalhe): string | null {
  return item.produtoId ?? item.produto_id ?? null;
}

/** What the marked items take out of a sale. */
export function itemRemoval(sale: Sale, markedIds: ReadonlySet<string>) {
  const items = sale.itens.filter(({ id }) => markedIds.has(String(id)));
  const centavos = items.reduce((sum, { valorTotal }) => sum + toCentavos(valorTotal), 0);
  return {
    items,
    centavos,
    newTotalCentavos: Math.max(0, toCentavos(sale.valorTotal) - centavos),
    isWholeSale: items.length > 0 && items.length >= sale.itens.length,
  };
}

export type ItemRemoval = ReturnType<typeof itemRemoval>;

export function cancelItemsWords(count: number): string {
  return count > 1 ? `Cancelar ${count} itens` : 'Cancelar item';
}
