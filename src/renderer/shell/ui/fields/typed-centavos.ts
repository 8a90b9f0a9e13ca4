import { onlyDigits } from '../../../data/digits.ts';

export interface TypedAmount {
  /** "12,5", where the field shows 12,50. */
  text: string;
  centavos: number | null;
}

/**
 * What a money field holds once a key has made its text `shown`. Digits enter from the right, as on a card terminal: 1, 2, 3, 4 give
 * 0,01, 0,12, 1,23 and 12,34. Only the two after a typed comma or point are decimals, unless a third follows, as in 1.500. A comma
 * alone changes nothing: on many keyboards it lies beside Enter.
 */
export function typeAmount(before: TypedAmount, shown: string, isDeleted: boolean): TypedAmount {
  // A second comma is a slip, and so is any other character.
  const text = typedText(before, shown, isDeleted)
    .replace(/[^\d.,]/g, '')
    .replace(/([.,]\d{0,2})[.,]/, '$1');
  if (/[.,]$/.test(text) && !isDeleted) return { ...before, text };
  const centavos = centavosOf(text.replace(/[.,]\d?$/, (decimals) => decimals.padEnd(3, '0')));
  return { text, centavos: isDeleted && centavos === 0 ? null : centavos };
}

/** At the end of the field, typing goes on from what was typed before: the comma that it shows may stand elsewhere. */
function typedText({ text, centavos }: TypedAmount, shown: string, isDeleted: boolean): string {
  const shownBefore = centavosText(centavos);
  const typed = /[.,]\d{0,2}$/.test(text) ? text : onlyDigits(shownBefore);
  // A typed comma goes with the digit before it, as the field shows one in any case: each Backspace takes a digit.
  if (shown === shownBefore.slice(0, -1)) return typed.replace(/\d?[.,]?$/, '');
  if (shown.startsWith(shownBefore)) return typed + shown.slice(shownBefore.length);
  return isDeleted ? onlyDigits(shown) : shown;
}

/** An amount copied from elsewhere ("R$ 1.250" or "12,5") is taken as written; bare digits are left to typing. */
export function pastedCentavos(text: string): number | null {
  const amount = text.replace(/[^\d.,]/g, '');
  if (!/\d/.test(amount) || /^\s*\d+\s*$/.test(text)) return null;

  const [, reais = '', decimals = ''] = /^(.*?)(?:[.,](\d{1,2}))?$/.exec(amount) ?? [];
  return centavosOf(reais + decimals.padEnd(2, '0'));
}

export function centavosText(centavos: number | null): string {
  return centavos === null ? '' : decimalFormat.format(centavos / 100);
}

function centavosOf(text: string): number | null {
  const digits = onlyDigits(text).replace(/^0+(?=\d)/, '');
  return digits === '' ? null : Number(digits.slice(0, mostDigits));
}

const mostDigits = 13;
const decimalFormat = new Intl.NumberFormat('pt-BR', { minimumFractionDigits: 2, maximumFractionDigits: 2 });
