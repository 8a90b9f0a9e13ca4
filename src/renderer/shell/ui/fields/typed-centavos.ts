/** Digits enter from the right, as on a card terminal: 1, 2, 3, 4 give 0,01, 0,12, 1,23 and 12,34. */
export function typedCentavos(text: string): number | null {
  const digits = text.replace(/\D/g, '').replace(/^0+(?=\d)/, '');
  return digits === '' ? null : Number(digits.slice(0, mostDigits));
}

/** An amount copied from elsewhere ("R$ 1.250" or "12,5") is taken as written; bare digits are left to typing. */
export function pastedCentavos(text: string): number | null {
  const amount = text.replace(/[^\d.,]/g, '');
  if (!/\d/.test(amount) || /^\s*\d+\s*$/.test(text)) return null;

  const [, reais = '', decimals = ''] = /^(.*?)(?:[.,](\d{1,2}))?$/.exec(amount) ?? [];
  return typedCentavos(reais + decimals.padEnd(2, '0'));
}

export function centavosText(centavos: number): string {
  return decimalFormat.format(centavos / 100);
}

const mostDigits = 13;
const decimalFormat = new Intl.NumberFormat('pt-BR', { minimumFractionDigits: 2, maximumFractionDigits: 2 });
