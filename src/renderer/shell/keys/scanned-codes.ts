import { LONGEST_PAUSE_MS, PACE_OF_NO_HAND, SCANNER_PACE, SHORTEST_PAUSE_OF_HAND } from './paces.ts';
import { isCharacter, type Key, keysUntil, type TypedKey, takeBackSince, typedBefore } from './presses.ts';

const SHORTEST_BARCODE = 8;

const isDigit = (key: Key) => isCharacter(key) && /^\d$/.test(key.key);

/** The digits of the code that the last of these keys ends, if a scanner typed it: eight or more at its pace, then Enter. */
export function scanAmong<Typed extends TypedKey>(keys: readonly Typed[]): Typed[] {
  const digits = keys.at(-1)?.event.key === 'Enter' ? typedBefore(keys, isDigit, SCANNER_PACE) : [];
  const withLateOne = digits.length > 0 && codeWithLateOne(typedBefore(keys, isDigit, LONGEST_PAUSE_MS));
  if (withLateOne) return withLateOne;
  return digits.length < SHORTEST_BARCODE || isTypedByHand(digits) ? [] : digits;
}

/** A CPF or a telephone may be scanned as well, from a customer's card. Small goods have codes of eight digits. */
export const isArticle = ({ length }: string) => ARTICLE_LENGTHS.includes(length);

const ARTICLE_LENGTHS = [13, 12, 8];

/** A date, a telephone, a CPF or CNPJ and many a password have eight digits or more, but of these only a telephone with its country has thirteen. */
function isTypedByHand(digits: readonly TypedKey[]): boolean {
  const isBarcode = digits.length === 13 && !textOf(digits).startsWith('55');
  return !isBarcode && digits.length <= 14 && !isTooQuickForHand(digits);
}

function isTooQuickForHand(keys: readonly TypedKey[]): boolean {
  const [first, last] = [keys[0], keys.at(-1)];
  return !first || !last || last.event.timeStamp - first.event.timeStamp <= PACE_OF_NO_HAND * (keys.length - 1);
}

/** An article's code at the end of these digits, one of which may have come late. Others may have been typed by hand right before it. */
function codeWithLateOne<Typed extends TypedKey>(digits: readonly Typed[]): Typed[] | undefined {
  const pauses = digits.map(({ event }, place) => event.timeStamp - (digits[place - 1]?.event.timeStamp ?? -Infinity));
  const start = ARTICLE_LENGTHS.map((length) => digits.length - length).find(
    (place) =>
      (pauses[place] ?? 0) >= SCANNER_PACE &&
      pauses.slice(place).filter((pause) => pause > SHORTEST_PAUSE_OF_HAND).length <= 2,
  );
  return start === undefined ? undefined : digits.slice(start);
}

const textOf = (keys: readonly TypedKey[]) => keys.map(({ event }) => event.key).join('');

/** The code that ends with this key, if a scanner typed it. */
export function scannedCode(event: KeyboardEvent): string | null {
  return textOf(scanAmong(keysUntil(event))) || null;
}

/** When the first digit of the code that ends with this key was typed, if a scanner did it. */
export const scanBeganAt = (event: KeyboardEvent) => scanAmong(keysUntil(event))[0]?.event.timeStamp;

/** The key is a digit that may turn out to be the first of a code. */
export function mayStartScan(event: KeyboardEvent): boolean {
  return isDigit(event) && typedBefore(keysUntil(event), isDigit, SCANNER_PACE).length === 0;
}

/** Some scanners send a second Enter. */
export function followsScan(event: KeyboardEvent): boolean {
  const before = keysUntil(event).at(-2)?.event;
  const isSecond = event.isTrusted && event.key === 'Enter' && before;
  return Boolean(isSecond && event.timeStamp - before.timeStamp < SCANNER_PACE && scannedCode(before));
}

/** Whether the first digit of the code that ends with this key went into a dialog. */
export function beganOverDialog(event: KeyboardEvent): boolean {
  const [start] = scanAmong(keysUntil(event));
  return start !== undefined && start.layers.length > 0;
}

/** Gives the fields back what they held before the code that ends with this key. */
export function takeBackDigits(event: KeyboardEvent): void {
  takeBackSince(scanAmong(keysUntil(event))[0]);
}
