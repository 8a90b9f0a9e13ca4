import { formatCentavosText, roundCentavos } from '../../data/money.ts';

export const QUICK_PERCENTAGES = [5, 10, 15, 20];

/** Digits and one comma: a point is a comma, and of several the last one stays. */
export function typedPercentage(text: string): string {
  return text
    .replaceAll('.', ',')
    .replace(/[^\d,]/g, '')
    .replace(/,(?=.*,)/g, '');
}

/** Not a number while only the comma is typed. */
export function percentageOf(typed: string): number {
  return Number(typed.replace(',', '.'));
}

/** The discount as a money text, at most the subtotal and empty for none; null leaves it as it is. */
export function percentDiscount(subtotalCentavos: number, typed: string): string | null {
  if (typed === '') return '';
  const percentage = percentageOf(typed);
  if (!Number.isFinite(percentage)) return null;
  return formatCentavosText(roundCentavos((subtotalCentavos * Math.min(percentage, 100)) / 100));
}
