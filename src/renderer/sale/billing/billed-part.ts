import { formatDecimal2, parseMoney, roundCentavos, toCentavos } from '../../data/money.ts';
import type { CartItem } from '../cart/cart-item-record.ts';
import { withDiscount, withQuantity } from '../cart/line-changes.ts';
import type { SaleInProgress } from '../sale-in-progress.ts';

// Who takes a part of what was quoted gets that part of its discounts. Those that were given at the counter stay as they are.

/** A quoted line's discount is one for each unit. */
export function withQuantityTaken(line: CartItem, quantity: number, quoted: CartItem | undefined): CartItem {
  const changed = withQuantity(line, quantity);
  const discountOn = (units: number) =>
    quoted ? roundCentavos((toCentavos(quoted.discount) * units) / quoted.quantity) : 0;
  const isAsQuoted = quoted && toCentavos(line.discount) === discountOn(line.quantity);
  return isAsQuoted ? withDiscount(changed, discountOn(quantity)) : changed;
}

/** The general discount, as typed, when only these lines are left of the sale. */
export function discountOfPart({ billed, items, desconto }: SaleInProgress, left: readonly CartItem[]): string {
  const quoted = toCentavos(parseMoney(billed?.desconto));
  if (!billed || quoted === 0) return desconto;
  const discountOn = (lines: readonly CartItem[]) => roundCentavos(quoted * partTaken(billed.items, lines));
  const isAsQuoted = toCentavos(parseMoney(desconto)) === discountOn(items);
  return isAsQuoted ? formatDecimal2(discountOn(left) / 100) : desconto;
}

/** By what was quoted for the goods: a price that was changed at the counter leaves the general discount alone. */
function partTaken(quoted: readonly CartItem[], lines: readonly CartItem[]): number {
  const quantities = new Map(lines.map(({ productId, quantity }) => [productId, quantity]));
  const partOf = ({ productId, quantity }: CartItem) =>
    quantity > 0 ? Math.min(1, (quantities.get(productId) ?? 0) / quantity) : 1;
  const taken = quoted.reduce((sum, line) => sum + line.total * partOf(line), 0);
  const whole = quoted.reduce((sum, { total }) => sum + total, 0);
  return whole > 0 ? taken / whole : 1;
}
