import { roundCentavos, toCentavos } from '../data/money.ts';
import { finiteNumber } from '../data/numbers.ts';
import { parseLooseNumber } from './loose-number.ts';

/** An amount as records have it: a number, a text, or nothing. */
export type RecordedAmount = number | string | null | undefined;

/** Centavos of an amount in reais; null when the record has none, so that another field can tell it. */
export function recordedReais(amount: RecordedAmount): number | null {
  return amount == null ? null : toCentavos(parseLooseNumber(amount));
}

/** Whole centavos; null when the record has none. */
export function recordedCentavos(amount: RecordedAmount): number | null {
  return amount == null ? null : roundCentavos(finiteNumber(amount));
}
