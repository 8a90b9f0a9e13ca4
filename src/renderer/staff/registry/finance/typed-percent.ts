import { typedNumber } from '../../../data/numbers.ts';

/** 0,4 and 0.4 are the same; null for what is no percentage from 0 to 100. */
export function typedPercent(typed: string): number | null {
  const percent = typedNumber(typed);
  return percent >= 0 && percent <= 100 ? percent : null;
}
