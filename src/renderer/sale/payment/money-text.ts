import { formatDecimal2, parseMoney, toCentavos } from '../../data/money.ts';

/** The caller keeps received amount and discount as texts; null is the empty field. */
export function centavosOfText(text: string): number | null {
  return text === '' ? null : toCentavos(parseMoney(text));
}

export function textOfCentavos(centavos: number | null): string {
  return centavos === null ? '' : formatDecimal2(centavos / 100);
}
