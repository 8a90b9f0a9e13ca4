import { onlyDigits } from '../../data/digits.ts';

/**
 * Grams enter from the right and show as kilograms, with a point as on the scale: 5, 0, 0 give 0.500. What follows a typed comma
 * are decimals: 1,5 gives 1.500. A comma that nothing follows changes nothing: on many keyboards it lies beside Enter.
 */
export function weightMask(typed: string): string {
  const digits = onlyDigits(typed.replace(/,(\d{1,2}),*$/, (_, decimals: string) => decimals.padEnd(3, '0')));
  if (digits === '') return '';
  const grams = digits.replace(/^0+/, '').padStart(4, '0');
  return `${grams.slice(0, -3)}.${grams.slice(-3)}`;
}

/** What is typed once a key has made the field's text `shown`. */
export function typeWeight(typed: string, shown: string): string {
  const before = weightMask(typed);
  const text = shown.replace(/[^\d.,]/g, '');
  // A typed comma goes with the digit before it, as the field shows a point in any case.
  if (text === before.slice(0, -1)) return typed.replace(/\d?[.,]?$/, '');
  return text.startsWith(before) ? typed + text.slice(before.length).replace('.', ',') : text.replace(/^\.$/, ',');
}

export function steppedWeight(typed: string, grams: number): string {
  return weightMask(String(Math.max(0, Number(onlyDigits(weightMask(typed))) + grams)));
}

/** 1.5 kg, or 500 g. */
export function weightText(kilograms: number): string {
  return kilograms >= 1 ? `${Number(kilograms.toFixed(3))} kg` : `${Math.round(kilograms * 1000)} g`;
}
