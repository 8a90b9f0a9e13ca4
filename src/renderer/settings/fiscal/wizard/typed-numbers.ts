import { onlyDigits } from '../../../data/digits.ts';

export const digitsUpTo = (length: number) => (typed: string) => onlyDigits(typed).slice(0, length);

export const decimalCharacters = (typed: string) => typed.replace(/[^\d.,]/g, '');

/** The number with which a text begins, written with a comma or a point. */
export function leadingDecimal(typed: string): number | null {
  const number = Number.parseFloat(typed.replace(',', '.'));
  return Number.isNaN(number) ? null : number;
}
