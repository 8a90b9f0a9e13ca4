import { onlyDigits } from '../../data/digits.ts';

/** Grams enter from the right and show as kilograms, with a point as on the scale: 5, 0, 0 give 0.500. */
export function weightMask(typed: string): string {
  const digits = onlyDigits(typed);
  if (digits === '') return '';
  const grams = digits.replace(/^0+/, '').padStart(4, '0');
  return `${grams.slice(0, -3)}.${grams.slice(-3)}`;
}

export function steppedWeight(text: string, grams: number): string {
  return weightMask(String(Math.max(0, Number(onlyDigits(text)) + grams)));
}

/** 1.5 kg, or 500 g. */
export function weightText(kilograms: number): string {
  return kilograms >= 1 ? `${Number(kilograms.toFixed(3))} kg` : `${Math.round(kilograms * 1000)} g`;
}
