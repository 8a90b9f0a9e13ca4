import { leadingNumber } from '../data/numbers.ts';

/** A number as records write it: 1234.56, "1.234,56" or "R$ 12,50"; 0 for what is none. */
export function parseLooseNumber(value: unknown): number {
  return parseLooseNumberOrNull(value) ?? 0;
}

export function parseLooseNumberOrNull(value: unknown): number | null {
  if (typeof value === 'number') return Number.isFinite(value) ? value : null;
  if (typeof value !== 'string') return null;
  const kept = value.replace(/[^\d,.-]/g, '');
  const number = kept.includes(',') ? kept.replaceAll('.', '').replace(',', '.') : kept;
  return leadingNumber(number) ?? null;
}
