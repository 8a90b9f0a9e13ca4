import { roundCentavos } from './money.ts';

/** In centavos. */
interface DiscountedSale {
  total_centavos: number;
  /** As it was noted. It may lack what was taken off the total otherwise. */
  desconto_geral_centavos: number;
}

/**
 * What the lines of a sale come to, in centavos and in their order: a discount on the whole sale takes its share of each
 * line. The contents of a combo are no lines of their own.
 */
export function discountedLines(lines: readonly number[], sale: DiscountedSale): number[] {
  let grossLeft = lines.reduce((sum, centavos) => sum + centavos, 0);
  let discountLeft = Math.min(grossLeft, Math.max(sale.desconto_geral_centavos, grossLeft - sale.total_centavos));
  return lines.map((centavos) => {
    const share = grossLeft > 0 ? roundCentavos((discountLeft * centavos) / grossLeft) : 0;
    grossLeft -= centavos;
    discountLeft -= share;
    return centavos - share;
  });
}
