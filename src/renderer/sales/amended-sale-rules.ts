import { serviceFee } from '../comandas/closing-extras-rules.ts';
import { discountedLines } from '../data/discounted-lines.ts';

/** A sale whose lines may change. All amounts are in centavos. */
interface AmendableSale {
  /** At their full price. The contents of a combo are no lines of their own. */
  lines: readonly { id: string; centavos: number; trocado?: boolean }[];
  total_centavos: number;
  desconto_geral_centavos: number;
  /** What a comanda was charged on its items for service. */
  taxa_servico_percentual: number;
}

/**
 * What becomes of a sale's money when lines leave it, and another one may come at `addedCentavos`. Each leaves with its
 * share of the discount, and the service fee follows the items.
 */
export function amendedSale(sale: AmendableSale, leavingIds: ReadonlySet<string>, addedCentavos = 0) {
  const received = discountedLines(
    sale.lines.map(({ centavos }) => centavos),
    sale,
    (place) => Boolean(sale.lines[place]?.trocado),
  );
  const leaving = sale.lines.flatMap(({ id, centavos }, place) =>
    leavingIds.has(id) ? [{ gross: centavos, received: received[place] ?? 0 }] : [],
  );
  const leavingGross = leaving.reduce((sum, { gross }) => sum + gross, 0);
  const leavingCentavos = leaving.reduce((sum, line) => sum + line.received, 0);
  const gross = sale.lines.reduce((sum, { centavos }) => sum + centavos, 0);
  const feeOn = (centavos: number) => serviceFee(centavos, sale.taxa_servico_percentual);
  const feeChange = feeOn(gross - leavingGross + addedCentavos) - feeOn(gross);
  return {
    /** What was charged for the leaving lines, without the service fee. */
    leavingCentavos,
    feeChange,
    /** How far the total changes. */
    difference: Math.max(-sale.total_centavos, addedCentavos - leavingCentavos + feeChange),
    desconto_geral_centavos: Math.max(0, sale.desconto_geral_centavos - (leavingGross - leavingCentavos)),
  };
}
