import { formatDecimal2, parseMoney, roundCentavos, toCentavos } from '../../data/money.ts';
import type { CartItem } from '../cart/cart-item-record.ts';
import { withDiscount } from '../cart/line-changes.ts';
import type { BilledContent, SaleInProgress } from '../sale-in-progress.ts';

/**
 * What becomes of the discounts when the sale has these lines: who takes a part of what was quoted gets that part of them. Those
 * that were given at the counter stay as they are.
 */
export function withPartTaken(sale: SaleInProgress, items: CartItem[]): Pick<SaleInProgress, 'items' | 'desconto'> {
  const { billed, desconto } = sale;
  if (!billed) return { items, desconto };
  return {
    items: items.map((line) => {
      const [quoted, before] = [billed.items, sale.items].map((lines) => sameLine(lines, line));
      return quoted && before && before.quantity !== line.quantity ? withLineDiscount(line, before, quoted) : line;
    }),
    desconto: generalDiscount(billed, sale, items),
  };
}

function withLineDiscount(line: CartItem, before: CartItem, quoted: CartItem): CartItem {
  const discountOn = (taken: CartItem) => roundCentavos(toCentavos(quoted.discount) * partOf(quoted, taken));
  const isAsQuoted = toCentavos(before.discount) === discountOn(before);
  return isAsQuoted ? withDiscount(line, discountOn(line)) : line;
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
