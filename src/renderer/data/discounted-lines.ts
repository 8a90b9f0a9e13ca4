import { roundCentavos } from './money.ts';

/** In centavos. */
interface DiscountedSale {
  total_centavos: number;
  /** As it was noted. It may lack what was taken off the total otherwise. */
  desconto_geral_centavos: number;
}

/**
 * What the lines of a sale come to, in centavos and in their order: a discount on the whole sale takes its share of each
 * line, but for those that were charged in full, which are what came in an exchange and a delivery's fees. The contents of a
 * combo are no lines of their own.
 */
export function discountedLines(
  lines: readonly number[],
  sale: DiscountedSale,
  isChargedInFull: (place: number) => boolean = () => false,
): number[] {
  const gross = sumOf(lines);
  let discountLeft = Math.min(gross, Math.max(sale.desconto_geral_centavos, gross - sale.total_centavos));
  const others = lines.map((centavos, place) => (isChargedInFull(place) ? 0 : centavos));
  const bearing = sumOf(others) < discountLeft ? lines : others;
  let bearingLeft = sumOf(bearing);
  return lines.map((centavos, place) => {
    const borne = bearing[place] ?? 0;
    const share = bearingLeft > 0 ? roundCentavos((discountLeft * borne) / bearingLeft) : 0;
    bearingLeft -= borne;
    discountLeft -= share;
    return centavos - share;
  });
}

function sumOf(amounts: readonly number[]): number {
  return amounts.reduce((sum, centavos) => sum + centavos, 0);
}
