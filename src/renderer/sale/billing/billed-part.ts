import { formatDecimal2, parseMoney, roundCentavos, toCentavos } from '../../data/money.ts';
import type { CartItem } from '../cart/cart-item-record.ts';
import { withDiscount, withQuantity, withUnitPrice } from '../cart/line-changes.ts';
import type { BilledContent, SaleInProgress } from '../sale-in-progress.ts';

/**
 * What becomes of prices and discounts when the sale has these lines: who takes a part of what was quoted gets that part of the
 * discounts, also when it was rung up anew. What was changed at the counter stays as it is.
 */
export function withPartTaken(sale: SaleInProgress, changed: CartItem[]): Pick<SaleInProgress, 'items' | 'desconto'> {
  const { billed, desconto } = sale;
  if (!billed) return { items: changed, desconto };
  const items = withPacksJoined(sale, changed).map((line) => {
    const before = sameLine(sale.items, line);
    if (!before) return asQuoted(line, leftOutLine(sale, line));
    const quoted = sameLine(billed.items, line);
    return quoted && before.quantity !== line.quantity ? withLineDiscount(line, before, quoted) : line;
  });
  return { items, desconto: generalDiscount(billed, sale, items) };
}

/**
 * What is weighed or offers options gets a line each time it is rung up. As long as less is taken than was quoted, it joins its
 * like there, as all else does.
 */
function withPacksJoined(sale: SaleInProgress, changed: CartItem[]): CartItem[] {
  const isPack = (line: CartItem) =>
    !line.componentes?.length && !sameLine(sale.items, line) && !leftOutLine(sale, line);
  const pack = changed.find(isPack);
  const quoted = pack && sale.billed?.items.find((line) => articleId(line) === articleId(pack));
  const taken = quoted && sameLine(sale.items, quoted);
  if (!pack || !taken || taken.quantity >= quoted.quantity) return changed;
  const joined = withQuantity(taken, Number((taken.quantity + pack.quantity).toFixed(6)));
  return changed.filter((line) => line !== pack).map((line) => (line === taken ? joined : line));
}

/** A quote of one line is left without any before a part of it is rung up. Another customer's goods don't belong to it. */
export function withBillingResumed(sale: SaleInProgress, changed: readonly CartItem[]): SaleInProgress {
  const { emptied, cliente } = sale;
  const quoted = emptied?.billed;
  const isSameCustomer = quoted?.cliente?.id === cliente?.id;
  const isQuoted = quoted?.items.some((line) => changed.some((other) => articleId(other) === articleId(line)));
  return isSameCustomer && isQuoted ? { ...sale, ...emptied, emptied: null } : sale;
}

/** The quoted line of a thing that is rung up after it was taken out. Chosen options have a price of their own. */
function leftOutLine({ items, billed }: SaleInProgress, line: CartItem): CartItem | undefined {
  if (line.componentes?.length) return undefined;
  return billed?.items.find((quoted) => articleId(quoted) === articleId(line) && !sameLine(items, quoted));
}

function asQuoted(line: CartItem, quoted: CartItem | undefined): CartItem {
  if (!quoted) return line;
  const { productId, produtoId, unitPrice } = quoted;
  const priced = withUnitPrice({ ...line, productId, produtoId }, toCentavos(unitPrice));
  return withDiscount(priced, quotedDiscount(quoted, line));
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
  return isAsQuoted ? formatDecimal2(discountOn(left) / 100) : desconto;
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
