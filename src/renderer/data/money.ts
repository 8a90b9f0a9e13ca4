import { leadingNumber, parseCommaDecimalText } from './numbers.ts';

/** The one place where money is rounded: to whole centavos, halves up. */
export function roundCentavos(centavos: number): number {
  // 8.165 * 100 is 816.4999999999999: fifteen digits bring the half back.
  return Math.round(Number(centavos.toPrecision(15)));
}

export function toCentavos(reais: number | null | undefined): number {
  return roundCentavos((reais ?? 0) * 100);
}

export function formatCentavos(centavos: number): string {
  return formatCurrency(centavos / 100);
}

/** An amount in reais: R$ 1.234,50. */
export function formatCurrency(value: Amount): string {
  return currencyFormat.format(leadingNumber(value) ?? 0);
}

/** An amount without its symbol: 1.234,50. */
export function formatDecimal2(value: Amount): string {
  return decimalFormat.format(leadingNumber(value) ?? 0);
}

/** Reads an amount as Brazilians write it; a single point without a comma is a decimal point. */
export function parseMoney(value: Amount): number {
  if (typeof value === 'number') return value;

  const written = (value ?? '').replace(/[R$\s]/g, '');
  const [reais = '', ...centavos] = written.split(',');
  const hasThousands = centavos.length === 1 || (centavos.length === 0 && reais.split('.').length > 2);
  return leadingNumber(hasThousands ? [reais.replaceAll('.', ''), ...centavos].join('.') : written) ?? 0;
}

/**
 * An amount typed freely, in centavos; 0 for a negative one and for other text. Points are thousands marks beside a
 * comma, or where each stands before exactly three digits: 1.234 is R$ 1.234,00, and 10.5 is R$ 10,50.
 */
export function parseReaisText(typed: string): number {
  const text = typed.trim();
  const hasThousands = text.includes(',') || /^\d+(\.\d{3})+$/.test(text);
  return toCentavos(parseCommaDecimalText(hasThousands ? text.replaceAll('.', '') : text));
}

/** An amount as text for a field, or for a form that keeps it so: 1234,56, and nothing for null. */
export function formatCentavosText(centavos: number | null): string {
  return centavos === null ? '' : (centavos / 100).toFixed(2).replace('.', ',');
}

/** Reads that text back; also one with a decimal point. */
export function parseCentavosText(text: string): number | null {
  return text === '' ? null : toCentavos(parseMoney(text));
}

type Amount = number | string | null | undefined;

// Amounts that round to zero lose their minus sign.
const decimals = { minimumFractionDigits: 2, maximumFractionDigits: 2, signDisplay: 'negative' } as const;
const decimalFormat = new Intl.NumberFormat('pt-BR', decimals);
const currencyFormat = new Intl.NumberFormat('pt-BR', { ...decimals, style: 'currency', currency: 'BRL' });
