import { roundCentavos, toCentavos } from '../../data/money.ts';
import { isWeighedProduct } from '../../data/product-units.ts';
import { unitPriceOf } from '../ringing/article-price.ts';
import type { CartItem } from './cart-item-record.ts';

/** A discount that the new quantity can't bear shrinks with it. */
export function withQuantity(item: CartItem, quantity: number): CartItem {
  return discounted({ ...item, quantity }, toCentavos(quantity * item.unitPrice), toCentavos(item.discount));
}

export function withDiscount(item: CartItem, centavos: number): CartItem {
  return discounted(item, baseCentavos(item), centavos);
}

/** The discount was given on the old price and goes with it. */
export function withUnitPrice(item: CartItem, centavos: number): CartItem {
  const unitPrice = Math.max(0, centavos) / 100;
  return discounted({ ...item, unitPrice }, toCentavos(item.quantity * unitPrice) + extraOnTop(item), 0);
}

/** The options of a weighed line, in centavos: no price per kilogram holds them. */
function extraOnTop({ product, extraCentavos = 0 }: CartItem): number {
  return isWeighedProduct(product) ? extraCentavos : 0;
}

function discounted(item: CartItem, base: number, wanted: number): CartItem {
  const discount = Math.min(Math.max(0, wanted), base);
  return { ...item, discount: discount / 100, total: (base - discount) / 100 };
}

/** The line before its discount. A weighed one costs what the scale said, which weight times price may miss. */
export function baseCentavos({ product, quantity, unitPrice, discount, total }: CartItem): number {
  return isWeighedProduct(product) ? toCentavos(total) + toCentavos(discount) : toCentavos(quantity * unitPrice);
}

/** Of a weighed line: the price it was weighed at, or what a kilogram comes to after discount and options. */
export function shownUnitCentavos(item: CartItem): number {
  return isWeighedProduct(item.product) && item.quantity > 0 ? paidUnitCentavos(item) : toCentavos(item.unitPrice);
}

/** Of one unit or kilogram after the line's discount. At the price of the table it is that price, however the amount was rounded. */
export function paidUnitCentavos({ product, quantity, unitPrice, total }: CartItem): number {
  if (quantity <= 0) return 0;
  // The amount is rounded to a centavo, and the weight of a label to a gram.
  const rounding = HALF_CENTAVO + (isWeighedProduct(product) ? HALF_GRAM * unitPrice : 0);
  return toCentavos(Math.abs(quantity * unitPrice - total) <= rounding ? unitPrice : total / quantity);
}

const HALF_CENTAVO = 0.005;
const HALF_GRAM = 0.0005;

/** Of one unit with its options, or of a kilogram. Once weighed, a product's `preco_final` is the amount of the whole package. */
export function tablePriceCentavos(item: CartItem): number {
  const { product, unitPrice, extraCentavos = 0 } = item;
  const { preco_final, peso_kg_final } = product;
  if (isWeighedProduct(product) && preco_final && peso_kg_final) {
    return roundCentavos(toCentavos(preco_final) / peso_kg_final);
  }
  return toCentavos(unitPriceOf(product, 'varejo')) + extraCentavos - extraOnTop(item) || toCentavos(unitPrice);
}

/** A weighed line that still costs its weighed amount has the table's price, however the division rounds. */
export function isOffTablePrice(item: CartItem): boolean {
  const weighedAmount = toCentavos(item.product.preco_final) + extraOnTop(item);
  const isAsWeighed = isWeighedProduct(item.product) && baseCentavos(item) === weighedAmount;
  return !isAsWeighed && toCentavos(item.unitPrice) !== tablePriceCentavos(item);
}
