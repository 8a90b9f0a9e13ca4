import { isTypedField, rememberText, type TypedField } from './field-text.ts';
import { dialogsOverPage } from './open-dialogs.ts';

// Tells of a key who has sent it, and whether what would get it was there for that. Nothing else remembers keys for this.

/** A barcode scanner types like a keyboard, with less than this between two keys: faster than any hand. In milliseconds. */
export const SCANNER_PACE = 100;

const SHORTEST_BARCODE = 8;

/** Nobody reads a dialog and answers it in less. */
export const REACTION_MS = 500;

interface Press<Pressed extends Event = Event> {
  event: Pressed;
  /** What lay over the page, the topmost last. */
  layers: readonly Element[];
  /** Where this double press began, or this key went down. Absent: here. */
  first?: Press;
  /** The ways back for the fields that its digit may have changed. */
  undo: Map<TypedField, () => void>;
}

/** The latest last. */
let presses: Press[] = [];

/** A fiscal note's key has 44 digits. Some layouts press Shift for each, and what was typed ahead is pressed once more. */
const LONGEST_HISTORY = 200;

/** Call it before anything else listens. Answers the function that ends it. */
export function rememberKeys(): () => void {
  const remember = (event: Event) => {
    const before = presses.at(-1);
    const first = before && goesOn(before.event, event) ? (before.first ?? before) : undefined;
    presses = [...presses.slice(-LONGEST_HISTORY), { event, layers: layers(), first, undo: new Map() }];
    if (isKey(event) && isDigit(event) && isTypedField(event.target)) noteEarlierText(event.target);
  };
  const listening = new AbortController();
  const options = { capture: true, signal: listening.signal };
  for (const kind of ['keydown', 'pointerdown']) window.addEventListener(kind, remember, options);
  return () => listening.abort();
}

/**
 * Spread on what a double press must not answer by its second press, if that led there: a dialog's last step, or a form that Enter
 * sends as it stands. `Confirmation`, `SuccessDialog` and small dialogs without fields or choices are so by themselves.
 */
export const asks = { 'data-asks': '' };

/** Spread on a small dialog that changes nothing, and only leads on: quick hands answer it by the second press. */
export const leadsOn = { 'data-small': undefined };

const layers = () => dialogsOverPage().flatMap((dialog) => [dialog, ...dialog.querySelectorAll('[data-asks]')]);

const isKey = (event?: Event): event is KeyboardEvent => event instanceof KeyboardEvent;

const isDigit = ({ key }: Pick<KeyboardEvent, 'key'>) => /^\d$/.test(key);

/** Such as Shift, or an accent that waits for its letter ("Dead"). */
export function isPartOfNext(event: Event): boolean {
  return isKey(event) && ['Shift', 'CapsLock', 'Control', 'Dead'].includes(event.key);
}

/** The last key or click before this one, or of all. */
export function pressBefore(event?: Event): Event | undefined {
  return presses.findLast((press) => press.event !== event && !isPartOfNext(press.event))?.event;
}

export function lastKeyAt(): number {
  return presses.findLast(({ event }) => isKey(event))?.event.timeStamp ?? Number.NEGATIVE_INFINITY;
}

/** The same key as just before, as when F2 bounces. What was typed ahead is pressed by a script, after the user's own last key. */
export function isSameKeyAgain(event: KeyboardEvent): boolean {
  const before = pressBefore(event);
  if (!isKey(before) || before.key !== event.key) return false;
  // After an Enter that had waited for a list, the user's own chooses in what it opened. F2 has led to the payment by then.
  return before.isTrusted === event.isTrusted || (event.isTrusted && event.key === 'F2');
}

/**
 * Nobody meant this Enter or space for what would get it: it is held down, or the second of a double press, since before a dialog has
 * opened or closed.
 */
export function isStrayPress(event: KeyboardEvent): boolean {
  const first = presses.findLast((press) => press.event === event)?.first;
  const top = layers().at(-1);
  if (!first || first.layers.at(-1) === top) return false;
  if (event.repeat) return true;
  if (top && !first.layers.includes(top)) return isQuestion(top);
  return isButton(first.event) && isOpener(event, first.layers.at(-1) as Element);
}

/** The closed dialog has given the focus back to the button that had opened it, which would open it again. */
function isOpener(event: Event, closed: Element): boolean {
  const opening = presses.slice(0, -1).findLast((press) => !press.layers.includes(closed));
  return isButton(event) && event.target.contains(opening?.event.target as Node);
}

/** What was typed ahead is pressed by a script, once that is there for which it was meant. */
const isAnswer = (event: Event): event is KeyboardEvent =>
  isKey(event) && event.isTrusted && (event.key === 'Enter' || event.key === ' ');

function goesOn(before: Event, event: Event): boolean {
  const isSameKey = isAnswer(before) && isAnswer(event) && before.key === event.key;
  return isSameKey && (event.repeat || event.timeStamp - before.timeStamp < REACTION_MS);
}

/** One that is marked, or a small dialog with nothing to choose or to fill in. Elsewhere quick hands know the way. */
const isQuestion = (dialog: Element) =>
  dialog.matches('[data-asks]') || (dialog.matches('[data-small]') && dialog.querySelector(ENTRIES) === null);

const ENTRIES = 'input, textarea, [role="combobox"], [role="listbox"], [role="radiogroup"], [aria-pressed], [data-row]';

const isButton = (event: Event): event is Event & { target: HTMLButtonElement } =>
  event.target instanceof HTMLButtonElement;

const isAtScannersPace = (earlier: Pick<Event, 'timeStamp'>, later: Pick<Event, 'timeStamp'>) =>
  later.timeStamp - earlier.timeStamp < SCANNER_PACE;

interface TypedKey {
  event: Pick<KeyboardEvent, 'key' | 'timeStamp' | 'repeat'>;
}

/** The digits that lead up to the last of these keys at a scanner's pace. Some layouts need Shift for a digit. */
function digitsBefore<Key extends TypedKey>(keys: readonly Key[]): Key[] {
  const backwards = keys.filter(({ event }) => event.key !== 'Shift').reverse();
  const first = backwards.findIndex(({ event }, place) => {
    const before = backwards[place + 1]?.event;
    return !before || !isDigit(before) || before.repeat || !isAtScannersPace(before, event);
  });
  return backwards.slice(1, first + 1).reverse();
}

/** The digits of the code that the last of these keys ends, if a scanner typed it: eight or more at its pace, then Enter. */
export function scanAmong<Key extends TypedKey>(keys: readonly Key[]): Key[] {
  const digits = keys.at(-1)?.event.key === 'Enter' ? digitsBefore(keys) : [];
  return digits.length < SHORTEST_BARCODE ? [] : digits;
}

/** Up to this one. What was typed ahead may be pressed while a scan arrives, and its first digits be among that. */
function keysUntil(event: KeyboardEvent): Press<KeyboardEvent>[] {
  const keys = presses.slice(0, presses.findLastIndex((press) => press.event === event) + 1);
  return keys.filter(
    (press): press is Press<KeyboardEvent> => press.event.isTrusted === event.isTrusted && isKey(press.event),
  );
}

/** The code that ends with this key, if a scanner typed it. */
export function scannedCode(event: KeyboardEvent): string | null {
  const digits = scanAmong(keysUntil(event));
  return digits.map((digit) => digit.event.key).join('') || null;
}

/** The key is a digit that may turn out to be the first of a code. */
export function mayStartScan(event: KeyboardEvent): boolean {
  return isDigit(event) && !event.repeat && digitsBefore(keysUntil(event)).length === 0;
}

/** Some scanners send a second Enter. */
export function followsScan(event: KeyboardEvent): boolean {
  const before = keysUntil(event).at(-2)?.event;
  const isSecond = event.isTrusted && event.key === 'Enter' && before && isAtScannersPace(before, event);
  return Boolean(isSecond && scannedCode(before));
}

/** Whether the first digit of the code that ends with this key went into a dialog. */
export function beganOverDialog(event: KeyboardEvent): boolean {
  const [start] = scanAmong(keysUntil(event));
  return start !== undefined && start.layers.length > 0;
}

/** Before a key is written into another field than that which had the focus. */
export function noteEarlierText(field: TypedField): void {
  presses.at(-1)?.undo.set(field, rememberText(field));
}

/** Gives the fields back what they held before the code that ends with this key. */
export function takeBackDigits(event: KeyboardEvent): void {
  const [start] = scanAmong(keysUntil(event));
  const since = start ? presses.slice(presses.indexOf(start)) : [];
  // The earliest of a field counts.
  const undo = new Map(since.flatMap((press) => [...press.undo]).reverse());
  for (const giveBack of undo.values()) giveBack();
}
