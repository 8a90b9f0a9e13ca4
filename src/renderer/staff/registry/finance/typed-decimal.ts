import { typedNumber } from '../../../data/numbers.ts';

/** What may be typed into a field for a percentage or an amount. */
export function keepDecimal(typed: string): string {
  return typed.replace(/[^\d.,]/g, '');
}

/** 0,4 and 0.4 are the same; null for what is no percentage from 0 to 100. */
export function typedPercent(typed: string): number | null {
  const percent = typedNumber(typed);
  return percent >= 0 && percent <= 100 ? percent : null;
}
