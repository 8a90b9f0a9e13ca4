import { isTypedField, rememberText, type TypedField } from './field-text.ts';
import { dialogsOverPage } from './open-dialogs.ts';
import { REACTION_MS } from './paces.ts';

// The one history of what was pressed, from which all else tells who has sent a key, and for what it was meant.

interface Press<Pressed extends Event = Event> {
  event: Pressed;
  /** What lay over the page, the topmost last: dialogs, and their steps that ask. */
  layers: readonly Element[];
  /** The first of a quick row of the same Enter or space, or that with which a held key went down. Absent: this one. */
  start?: Press;
  /** The ways back for the fields that it may have changed. */
  undo: Map<Element, () => void>;
}

/** The latest last. */
let presses: Press[] = [];

/** The longest scan, a fiscal note's key, takes less. Each press keeps the page on which it was made in memory. */
const HISTORY_MS = 10_000;

/** What each layer was opened by. */
const openers = new WeakMap<Element, Node | null>();

/** Call it before anything else listens. Answers the function that ends it. */
export function rememberKeys(): () => void {
  const remember = (event: Event) => {
    const { timeStamp } = event;
    const before = presses.at(-1);
    const start = before && goesOn(before.event, event) ? (before.start ?? before) : undefined;
    const layers = openLayers();
    for (const layer of layers) if (!openers.has(layer)) openers.set(layer, focusedAfter(before?.event.target));
    const isRecent = (press: Press) => press === before || timeStamp - press.event.timeStamp < HISTORY_MS;
    const kept = presses.filter((press) => isRecent(press) && !isSameKey(press.event, event));
    presses = [...kept, { event, layers, start, undo: new Map() }];
    if (isKey(event) && isCharacter(event) && isTypedField(event.target)) noteEarlierText(event.target);
  };
  const listening = new AbortController();
  const options = { capture: true, signal: listening.signal };
  for (const kind of ['keydown', 'pointerdown']) window.addEventListener(kind, remember, options);
  return () => listening.abort();
}

function goesOn(before: Event, event: Event): boolean {
  const isAgain = isAnswer(before) && isAnswer(event) && before.key === event.key;
  return isAgain && (event.repeat || event.timeStamp - before.timeStamp < REACTION_MS);
}

/** What was typed ahead is pressed by a script, once that is there for which it was meant. */
const isAnswer = (event: Event): event is KeyboardEvent =>
  isKey(event) && event.isTrusted && (event.key === 'Enter' || event.key === ' ');

/** The user's own press of a key that a script presses later. */
const originals = new WeakMap<Event, Event>();

/** For a script that presses a key once that is there for which it was meant. It keeps its time, by which a scanner is told from a hand. */
export function copyOf(event: KeyboardEvent): KeyboardEvent {
  const { key, ctrlKey, timeStamp } = event;
  const copy = new KeyboardEvent('keydown', { key, ctrlKey, bubbles: true, cancelable: true });
  originals.set(copy, originals.get(event) ?? event);
  return Object.defineProperty(copy, 'timeStamp', { value: timeStamp });
}

/** What had to wait once more is pressed a second time, and counts once. */
function isSameKey(earlier: Event, later: Event): boolean {
  const original = originals.get(later);
  return original !== undefined && originals.get(earlier) === original;
}

/** What has the focus once a press is over: a menu's item gives it back to the menu's button. */
export function focusedAfter(pressed?: EventTarget | null): Node | null {
  if (!(pressed instanceof Element)) return null;
  const menu = pressed.closest('[role="menu"]');
  return menu ? document.getElementById(menu.getAttribute('aria-labelledby') ?? '') : pressed;
}

export const openLayers = () =>
  dialogsOverPage().flatMap((dialog) => [dialog, ...dialog.querySelectorAll('[data-asks]')]);

export const openerOf = (layer: Element) => openers.get(layer) ?? null;

export const pressOf = (event: Event) => presses.findLast((press) => press.event === event);

const isKey = (event?: Event): event is KeyboardEvent => event instanceof KeyboardEvent;

export type Key = Pick<KeyboardEvent, 'key' | 'timeStamp' | 'repeat' | 'ctrlKey'>;

export const isCharacter = ({ key, ctrlKey, repeat }: Key) => key.length === 1 && !ctrlKey && !repeat;

/** Such as Shift, or an accent that waits for its letter ("Dead"). */
export function isPartOfNext(event: Event): boolean {
  return isKey(event) && ['Shift', 'CapsLock', 'Control', 'Dead'].includes(event.key);
}

/** The last key or click before this one, or of all. */
export function pressBefore(event?: Event): Event | undefined {
  return presses.findLast((press) => press.event !== event && !isPartOfNext(press.event))?.event;
}

/** The same key as just before, as when F2 bounces. What was typed ahead is pressed by a script, after the user's own last key. */
export function isSameKeyAgain(event: KeyboardEvent): boolean {
  const before = pressBefore(event);
  if (!isKey(before) || before.key !== event.key) return false;
  // The user's own Enter after one that had waited for a list is a new one: it chooses in what that has opened. Their own F2 isn't: the
  // payment is open by then.
  return before.isTrusted === event.isTrusted || (event.isTrusted && event.key === 'F2');
}

/** How long the keyboard has rested. In milliseconds. */
export function keysRestedFor(): number {
  return performance.now() - (lastKey()?.event.timeStamp ?? Number.NEGATIVE_INFINITY);
}

export const wasLastKeyOverDialog = () => Boolean(lastKey()?.layers.length);

const lastKey = () => presses.findLast(({ event }) => isKey(event));

/** The keys up to this one, either the user's own or a script's, as this one is: what was typed ahead may be pressed amid a scan. */
export function keysUntil(event: KeyboardEvent): Press<KeyboardEvent>[] {
  const keys = presses.slice(0, presses.findLastIndex((press) => press.event === event) + 1);
  return keys.filter(
    (press): press is Press<KeyboardEvent> => press.event.isTrusted === event.isTrusted && isKey(press.event),
  );
}

export interface TypedKey {
  event: Key;
}

/** What was typed right before the last of these keys, with less than `pauseMs` between two. Capitals, and some layouts' digits, need Shift. */
export function typedBefore<Typed extends TypedKey>(
  keys: readonly Typed[],
  isPart: (key: Key) => boolean,
  pauseMs: number,
): Typed[] {
  const backwards = keys.filter(({ event }) => event.key !== 'Shift').reverse();
  const first = backwards.findIndex(({ event }, place) => {
    const before = backwards[place + 1]?.event;
    return !before || !isPart(before) || event.timeStamp - before.timeStamp >= pauseMs;
  });
  return backwards.slice(1, first + 1).reverse();
}

/** Before a key is written into another field than that which had the focus. The first note of a press counts. */
export function noteEarlierText(field: TypedField): void {
  noteWayBack(field, rememberText(field));
}

/** For what isn't typed into a field, as a button's date. */
export function noteWayBack(control: Element, giveBack: () => void): void {
  const undo = presses.at(-1)?.undo;
  if (!undo?.has(control)) undo?.set(control, giveBack);
}

/** Gives the fields back what they held before this press. */
export function takeBackSince(start: Press | undefined): void {
  const since = start ? presses.slice(presses.indexOf(start)) : [];
  // The earliest of a field counts.
  const undo = new Map(since.flatMap((press) => [...press.undo]).reverse());
  for (const giveBack of undo.values()) giveBack();
}
