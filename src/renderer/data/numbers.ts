/** The number at the start of a text, with a point as its decimal point: "1,5" reads as 1. */
export function leadingNumber(value: number | string | null | undefined): number | undefined {
  const number = typeof value === 'string' ? Number.parseFloat(value) : value;
  return typeof number === 'number' && Number.isFinite(number) ? number : undefined;
}

/** A whole value as a number, text included; the fallback for all that is none. */
export function finiteNumber(value: unknown, fallback = 0): number {
  const number = value === null || value === '' ? Number.NaN : Number(value);
  return Number.isFinite(number) ? number : fallback;
}

/**
 * The number that a typed text is as a whole, NaN for every other text. A comma or a single point is the decimal mark: 1.234,5
 * and 1234.5 are the same.
 */
export function typedNumber(typed: string): number {
  const text = typed.trim();
  const hasThousands = /^-?\d{1,3}(\.\d{3})+(,\d*|\.\d{3})$/.test(text);
  const number = (hasThousands ? text.replaceAll('.', '') : text).replace(',', '.');
  return /^-?(\d+\.?\d*|\.\d+)$/.test(number) ? Number(number) : Number.NaN;
}

/** What may be typed into a field for a percentage, an amount or a quantity. */
export function keepDecimal(typed: string): string {
  return typed.replace(/[^\d.,]/g, '');
}

/** A quantity typed with a comma or a point as its decimal mark; 0 for a negative one and for other text. */
export function parseCommaDecimalText(typed: string): number {
  return Math.max(0, finiteNumber(typedNumber(typed)));
}

/** With thousands points and up to three decimals: 1.234,568. */
export function formatNumberBR(value: number | string | null | undefined): string {
  return numberFormat.format(leadingNumber(value) ?? 0);
}

/** As short as it goes, without thousands points: 2,5 or 1250. */
export function formatTrimmedDecimal(value: number | string | null | undefined): string {
  if (value == null || value === '') return '0';
  const number = typeof value === 'string' ? Number(value.replace(',', '.')) : value;
  return Number.isFinite(number) ? String(number).replace('.', ',') : String(value);
}

const numberFormat = new Intl.NumberFormat('pt-BR', { maximumFractionDigits: 3, signDisplay: 'negative' });
