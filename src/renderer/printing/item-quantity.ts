import { formatNumberBR, leadingNumber } from '../data/numbers.ts';
import { parseLooseNumber } from './loose-number.ts';

/** The quantity of a sold item, from its amounts when the record has none. */
export function itemQuantity(item: Record<string, unknown>): number | string {
  const quantity = item.quantidade ?? item.quantity ?? item.qtd ?? item.qty ?? item.quantidade_item ?? '';
  if (quantity !== '') return quantity as number | string;

  const price = parseLooseNumber(item.valorUnitario ?? item.valor_unitario ?? item.unitPrice ?? item.precoUnitario);
  const total = parseLooseNumber(item.valorTotal ?? item.total ?? item.totalValue);
  return price > 0 && total > 0 ? Number((total / price).toFixed(3)) : 1;
}

/** 1.234 or 0,125; what is no number stays as it is. */
export function formatQuantity(quantity: number | string | null | undefined): string {
  const text = String(quantity ?? 0);
  return leadingNumber(text) === undefined ? text : formatNumberBR(text);
}

/** The items under whichever name the record has them. */
export function saleItemsOf<Item>({ itens, items }: { itens?: Item[] | null; items?: Item[] | null }): Item[] {
  return (itens?.length ? itens : items) ?? [];
}
