import { formatCentavosText, parseMoney, roundCentavos, toCentavos } from '../../data/money.ts';
import type { CartItem } from '../cart/cart-item-record.ts';
import { withDiscount, withQuantity } from '../cart/line-changes.ts';
import type { BilledContent, SaleInProgress } from '../sale-in-progress.ts';

/**
 * What becomes of prices and discounts when the sale has these lines: who takes a part of what was quoted gets that part of the
 * discounts, also when it was rung up anew. What was changed at the counter stays as it is.
 */
export function withPartTaken(sale: SaleInProgress, changed: CartItem[]): Pick<SaleInProgress, 'items' | 'desconto'> {
  const { billed, desconto } = sale;
  if (!billed) return { items: changed, desconto };
  const items = onQuotedLine(sale.items, billed, changed).map((line) => {
    const quoted = sameLine(billed.items, line);
    if (!quoted) return line;
    const before = takenOf(sale.items, quoted);
    return before.quantity === line.quantity ? line : withLineDiscount(line, before, quoted);
  });
  return { items, desconto: generalDiscount(billed, sale, items) };
}

/**
 * What is rung up of a quoted thing goes onto its quoted line until all of that is taken, also if it is weighed or the line was
 * taken out before. With chosen options it has a price, and a line, of its own.
 */
function onQuotedLine(items: readonly CartItem[], billed: BilledContent, changed: CartItem[]): CartItem[] {
  const added = changed.find((line) => !line.componentes?.length && !sameLine(items, line));
  const quoted =
    added &&
    billed.items.find((line) => articleId(line) === articleId(added) && takenOf(items, line).quantity < line.quantity);
  if (!quoted) return changed;

  const taken = takenOf(items, quoted);
  const more = withQuantity(taken, Number((taken.quantity + added.quantity).toFixed(6)));
  const others = changed.filter((line) => line !== added);
  return others.includes(taken) ? others.map((line) => (line === taken ? more : line)) : [...others, more];
}

/** The quoted line as it stands in the sale. */
function takenOf(items: readonly CartItem[], quoted: CartItem): CartItem {
  return sameLine(items, quoted) ?? { ...quoted, quantity: 0, discount: 0, total: 0 };
}

/** A quote of one line is left without any before a part of it is rung up. Another customer's goods don't belong to it. */
export function withBillingResumed(sale: SaleInProgress, changed: readonly CartItem[]): SaleInProgress {
  const { emptied, cliente } = sale;
  const quoted = emptied?.billed;
  const isSameCustomer = quoted?.cliente?.id === cliente?.id;
  const isQuoted = quoted?.items.some((line) => changed.some((other) => articleId(other) === articleId(line)));
  return isSameCustomer && isQuoted ? { ...sale, ...emptied, emptied: null } : sale;
}

function withLineDiscount(line: CartItem, before: CartItem, quoted: CartItem): CartItem {
  const isAsQuoted = toCentavos(before.discount) === quotedDiscount(quoted, before);
  return isAsQuoted ? withDiscount(line, quotedDiscount(quoted, line)) : line;
}

function quotedDiscount(quoted: CartItem, taken: CartItem): number {
  return roundCentavos(toCentavos(quoted.discount) * partOf(quoted, taken));
}

/** As typed. By what was quoted for the goods: a price that was changed at the counter leaves it alone. */
function generalDiscount(
  billed: BilledContent,
  { items, desconto }: SaleInProgress,
  left: readonly CartItem[],
): string {
  const quoted = toCentavos(parseMoney(billed.desconto));
  const whole = billed.items.reduce((sum, { total }) => sum + total, 0);
  if (quoted === 0 || whole === 0) return desconto;

  const discountOn = (lines: readonly CartItem[]) => {
    const taken = billed.items.reduce((sum, line) => sum + line.total * partOf(line, sameLine(lines, line)), 0);
    return roundCentavos((quoted * taken) / whole);
  };
  const isAsQuoted = toCentavos(parseMoney(desconto)) === discountOn(items);
  return isAsQuoted ? formatCentavosText(discountOn(left)) : desconto;
}

/** All of it, also for who takes more than was quoted. */
function partOf(quoted: CartItem, taken: CartItem | undefined): number {
  return quoted.quantity > 0 ? Math.min(1, (taken?.quantity ?? 0) / quoted.quantity) : 1;
}

function sameLine(lines: readonly CartItem[], { productId }: CartItem): CartItem | undefined {
  return lines.find((line) => line.productId === productId);
}

function articleId({ produtoId, servicoId, product }: CartItem): string {
  return produtoId || servicoId || product.id;
}
