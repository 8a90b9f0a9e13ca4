import { newId } from '../../data/new-id.ts';
import type { CartItem } from '../cart/cart-item-record.ts';
import { noReceiptCustomer } from '../receipt-customer-record.ts';
import type { BilledContent, SaleInProgress } from '../sale-in-progress.ts';

/**
 * The sale with what has changed in its quote or service order since that was read last. What was changed at the counter
 * stays. When nothing changes, the answer is the sale itself.
 */
export function withBilledChanges(sale: SaleInProgress, now: BilledContent): SaleInProgress {
  const { billed: before, items, desconto, cliente } = sale;
  if (!before) return sale;

  const changed = { ...sale, billed: now };
  changed.items = withChangedLines(items, before.items, now.items);
  if (desconto === before.desconto) changed.desconto = now.desconto;
  if (cliente?.id === before.cliente?.id && cliente?.id !== now.cliente?.id) {
    changed.cliente = now.cliente;
    changed.receiptCustomer = noReceiptCustomer;
  }
  const isSame = changed.items === items && changed.desconto === desconto && changed.cliente === cliente;
  return isSame ? sale : changed;
}

function withChangedLines(items: CartItem[], before: readonly CartItem[], now: readonly CartItem[]): CartItem[] {
  const linesBefore = byWhatTheySell(before);
  const linesNow = byWhatTheySell(now);
  const kept = items.flatMap((line) => {
    const [thing, old] = [...linesBefore].find(([, { productId }]) => productId === line.productId) ?? [];
    // Rung up or changed at the counter.
    if (!thing || !old || !isSameDeal(line, old)) return line;
    const next = linesNow.get(thing);
    if (!next) return [];
    return isSameDeal(line, next) ? line : { ...next, productId: line.productId, observacao: line.observacao };
  });
  const added = [...linesNow].flatMap(([thing, line]) => (linesBefore.has(thing) ? [] : line));
  const isTaken = ({ productId }: CartItem) => kept.some((line) => line.productId === productId);
  const all = [...kept, ...added.map((line) => (isTaken(line) ? { ...line, productId: newId() } : line))];
  return all.length === items.length && all.every((line, index) => line === items[index]) ? items : all;
}

/** A record that is saved may give its lines new ids. The same thing can stand in it twice. */
function byWhatTheySell(lines: readonly CartItem[]): Map<string, CartItem> {
  const found = new Map<string, CartItem>();
  for (const line of lines) {
    const thing = line.produtoId ?? line.servicoId ?? line.product.nome;
    let count = 1;
    while (found.has(`${thing} ${count}`)) count++;
    found.set(`${thing} ${count}`, line);
  }
  return found;
}

function isSameDeal(one: CartItem, other: CartItem): boolean {
  return (
    one.quantity === other.quantity &&
    one.unitPrice === other.unitPrice &&
    one.discount === other.discount &&
    one.total === other.total &&
    one.product.nome === other.product.nome
  );
}
