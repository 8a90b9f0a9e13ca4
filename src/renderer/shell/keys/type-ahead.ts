import { useEffect, useRef } from 'react';
import { flushSync } from 'react-dom';
import { listenToDialogs } from './dialog-keys.ts';
import { dialogsOverPage, topDialog } from './open-dialogs.ts';
import { copyOf, isPartOfNext, isSameKeyAgain, pressBefore } from './presses.ts';
import { scanAmong } from './scanned-codes.ts';

/** Whoever has waited longer than this looks at the screen. */
const LONGEST_WAIT_MS = 3000;

/** Pressed ahead of what they are meant for, in their order. */
let held: KeyboardEvent[] = [];
/** When the first of them began to wait for this list. It may have waited for another before. */
let heldSince = 0;
/** The latest of them as the user pressed it. Once another key or click has followed, none of them is meant any more. */
let lastHeld: Event | undefined;

/**
 * For keys that are quicker than a list, its options or the next dialog. The answered function is given a key before anything else
 * acts on it, and tells whether it waits: while `isAwaited`, Enter, F2 and the arrows do, and after a choice all characters, shortcuts
 * and function keys. They are pressed once `isThere`.
 */
export function useKeysAhead(isAwaited: boolean, isThere = !isAwaited): (event: KeyboardEvent) => boolean {
  const isDrawn = useRef(false);
  useEffect(() => {
    isDrawn.current = !isAwaited;
    let isStillThere = isThere;
    // By then the focus has moved to what has appeared, or a row of waiting keys has already led on to the next list.
    queueMicrotask(() => isStillThere && pressHeldKeys());
    return () => {
      isStillThere = false;
    };
  }, [isAwaited, isThere]);
  return (event) => (isAwaited || !isDrawn.current) && holdKey(event);
}

/** Keeps a key until that is there for which it was meant. Answers whether it waits. */
export function holdKey(event: KeyboardEvent): boolean {
  const earlier = followsHeldKeys(event) ? held : [];
  if (!isMeantAfter(earlier, event)) return false;
  if (earlier.length === 0) heldSince = performance.now();
  held = earlier;
  addKey(held, event);
  lastHeld = event;
  return true;
}

/** Whether a key belongs to what is awaited, as those do that wait already. */
function isMeantAfter(earlier: readonly KeyboardEvent[], event: KeyboardEvent): boolean {
  const { key, target, ctrlKey, altKey, metaKey } = event;
  if (altKey || metaKey) return false;
  if (/^(Enter|F2|Arrow(Up|Down))$/.test(key) && !ctrlKey) {
    const pressesButton = key === 'Enter' && target instanceof HTMLButtonElement;
    return earlier.length > 0 || !pressesButton;
  }
  // What is typed after a choice is the next article, its code or the cash, and changes no search.
  return /^(.|F\d+)$/u.test(key) && hasChosen(earlier) && isStillAwaited();
}

function hasChosen(keys: readonly KeyboardEvent[]): boolean {
  const isEntered = keys[0]?.key.startsWith('Arrow') && keys.some(({ key }) => key === 'Enter');
  return isEntered || keys.some(({ key }) => key === 'F2');
}

/** Later than this F5 must reload a page whose list hangs. */
const isStillAwaited = () => performance.now() - heldSince < LONGEST_WAIT_MS;

/** For a search, where Enter and F2 also act without its list: whether a key is meant for the list, as an arrow down is, and what follows keys that wait. */
export function isForList(event: KeyboardEvent): boolean {
  return event.key === 'ArrowDown' || followsHeldKeys(event);
}

/** A scan is none of the waiting keys, which go on waiting: not its Enter, nor the `digits` before it that have joined them. */
export function passOver(enter: KeyboardEvent, digits = 0): void {
  if (!followsHeldKeys(enter)) return;
  held = held.slice(0, held.length - digits);
  lastHeld = enter;
}

/** Each may lead to the next thing that is read, for which the others wait again. */
export function pressHeldKeys(): void {
  const keys = followsHeldKeys() && isStillAwaited() ? held : [];
  held = [];
  pressAll(keys);
}

/** Without an event: nothing has been pressed since. */
function followsHeldKeys(event?: KeyboardEvent): boolean {
  return held.length > 0 && pressBefore(event) === lastHeld;
}

/**
 * Opens the next dialog, such as the payment, once `ready` has come. What is typed meanwhile is meant for it and gets there then,
 * unless another dialog has asked something in between, or `ready` answers false: it failed, or the sale isn't the one that was meant.
 */
export async function openWithTypeAhead<Answer>(
  ready: Promise<Answer>,
  open: (answer: Answer, firstKey?: string) => boolean,
  /** The key that led here also answers what opens. */
  answersWithSame = false,
): Promise<void> {
  let keys: KeyboardEvent[] = [];
  const from = topDialog();
  const waiting = new AbortController();
  const listening = { capture: true, signal: waiting.signal };

  function forgetForDialog() {
    if (topDialog() === from) return;
    keys = scannedAmong(keys);
    if (!from || dialogsOverPage().includes(from)) return;
    // The user has left it. Pressed later, the scan could meet a field that they have gone on to.
    const scanned = keys.splice(0);
    queueMicrotask(() => pressAll(scanned));
  }

  function hold(event: KeyboardEvent): boolean {
    if (topDialog() !== from || event.ctrlKey || event.altKey || event.metaKey) return false;
    // A mistyped character that still waits is taken back at once.
    if (event.key === 'Backspace' && keys.at(-1)?.key.length === 1) keys.pop();
    else addKey(keys, event, answersWithSame);
    event.preventDefault();
    event.stopImmediatePropagation();
    return true;
  }

  // Over a dialog they are nobody else's, be it a scan's: the next one tells what was meant for it. Escape still leaves this one.
  const leaveDialogs = listenToDialogs('screen', (event) => event.key !== 'Escape' && hold(event));
  window.addEventListener('keydown', hold, listening);
  window.addEventListener('focusin', forgetForDialog, listening);
  const answer = await ready.finally(() => {
    leaveDialogs();
    waiting.abort();
  });
  forgetForDialog();
  const areMeant = flushSync(() => open(answer, keys[0]?.key)) && answer;
  pressAll(areMeant ? keys : scannedAmong(keys));
}

/** Articles that were scanned meanwhile count for themselves, whatever becomes of the other keys. */
function scannedAmong(keys: readonly KeyboardEvent[]): KeyboardEvent[] {
  return keys.flatMap((enter, place) => {
    const digits = scanAmong(keys.slice(0, place + 1).map((event) => ({ event })));
    return digits.length > 0 ? [...digits.map(({ event }) => event), enter] : [];
  });
}

/** A second press of the key that led here is meant for nothing that follows. */
function addKey(keys: KeyboardEvent[], event: KeyboardEvent, maySecond = false): void {
  const isMeant = !event.repeat && !isPartOfNext(event) && (maySecond || keys.length > 0 || !isSameKeyAgain(event));
  if (isMeant) keys.push(copyOf(event));
}

export function pressAll(keys: KeyboardEvent[]): void {
  for (const key of keys) {
    if (!flushSync(() => press(key))) return;
  }
}

/** The browser neither types nor clicks for a key that a script sends. What can't be done for it ends the row. */
function press(event: KeyboardEvent): boolean {
  const isTaken = !(document.activeElement ?? document.body).dispatchEvent(event);
  if (isTaken) return true;
  const focused = document.activeElement;
  if (event.key === 'Enter' && focused instanceof HTMLButtonElement) {
    focused.click();
    return true;
  }
  if (event.key.length === 1 && !event.ctrlKey && focused instanceof HTMLInputElement) {
    return document.execCommand('insertText', false, event.key);
  }
  // A digit may begin a scan, whose Enter takes back what its digits did.
  return /^\d$/.test(event.key);
}
