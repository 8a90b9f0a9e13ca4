import { type RefObject, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { topDialog } from './open-dialogs.ts';

/** Answers whether it took the key, which then reaches nothing else. */
export type DialogKeyHandler = (event: KeyboardEvent, dialog: Element) => boolean;

/**
 * The keys of one dialog, such as the digits that choose a payment method. They act while it is the topmost dialog, before
 * its controls see them. The answered ref goes on the dialog or on anything inside it; of two handlers in one dialog the inner comes first.
 * With the turn "scans" it is also given what a scanner, a hasty hand or a key held down sends, which is otherwise refused before.
 */
export function useDialogKeys<Inside extends HTMLElement = HTMLDivElement>(
  press: DialogKeyHandler,
  turn: 'scans' | 'dialog' = 'dialog',
): RefObject<Inside | null> {
  const inside = useRef<Inside>(null);
  const pressed = useEffectEvent(press);
  // A passive effect would run some frames after the dialog is drawn, and lose what is pressed meanwhile.
  useLayoutEffect(() => listenToDialogs(turn, (event, dialog) => pressed(event, dialog), inside), [turn]);
  return inside;
}

/** Who gets a key over a dialog, in this order; the first that takes it is the only one. */
const KEY_TURNS = [
  /** What looks past the dialog: the next customer's scans, a word typed beside news, keys for the dialog that comes next. */
  'screen',
  /** The keys of a dialog that does something with a scan itself. */
  'scans',
  /** Refuses what was meant for something else. */
  'guard',
  /** Any other dialog's own keys. */
  'dialog',
  /** `useModalKeyboard`. */
  'form',
  /** Escape closes. */
  'frame',
] as const;

interface KeyListener {
  turn: (typeof KEY_TURNS)[number];
  press: DialogKeyHandler;
  /** Absent: for every dialog. */
  inside?: RefObject<Element | null>;
}

const listeners = new Set<KeyListener>();

/** All that open dialogs do with keys goes through one listener, ahead of the page's own ones, so that a key acts once. */
export function listenToDialogs(
  turn: KeyListener['turn'],
  press: DialogKeyHandler,
  inside?: KeyListener['inside'],
): () => void {
  const listener = { turn, press, inside };
  if (listeners.size === 0) window.addEventListener('keydown', handOutKey, { capture: true });
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
    if (listeners.size === 0) window.removeEventListener('keydown', handOutKey, { capture: true });
  };
}

function handOutKey(event: KeyboardEvent) {
  const dialog = topDialog();
  if (!dialog || isInListOver(dialog)) return;
  if (!listenersOf(dialog).some(({ press }) => press(event, dialog))) return;
  event.preventDefault();
  event.stopImmediatePropagation();
}

/** The focus is in a list or menu that lies over the dialog, or on the field that steers one. */
function isInListOver(dialog: Element): boolean {
  const focused = document.activeElement;
  const steered = focused?.getAttribute('aria-expanded') === 'true' && focused.getAttribute('aria-controls');
  const list = steered ? document.getElementById(steered) : focused?.closest('[role="menu"], [role="listbox"]');
  return Boolean(list) && !dialog.contains(list ?? null);
}

function listenersOf(dialog: Element): KeyListener[] {
  return [...listeners]
    .filter(({ inside }) => !inside || (inside.current && dialog.contains(inside.current)))
    .sort((one, other) => KEY_TURNS.indexOf(one.turn) - KEY_TURNS.indexOf(other.turn) || innerFirst(one, other));
}

function innerFirst(one: KeyListener, other: KeyListener): number {
  if (!one.inside?.current || !other.inside?.current) return 0;
  const otherFollows =
    one.inside.current.compareDocumentPosition(other.inside.current) & Node.DOCUMENT_POSITION_FOLLOWING;
  return otherFollows ? 1 : -1;
}
