import { type RefObject, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { topDialog } from './open-dialogs.ts';

/** Answers whether it took the key, which then reaches nothing else. */
export type DialogKeyHandler = (event: KeyboardEvent, dialog: Element) => boolean;

/**
 * The keys of one dialog, such as the digits that choose a payment method. They act while it is the topmost dialog, before
 * its controls see them. The answered ref goes on the dialog or on anything inside it; of two handlers in one dialog the inner comes first.
 */
export function useDialogKeys<Inside extends HTMLElement = HTMLDivElement>(
  press: DialogKeyHandler,
): RefObject<Inside | null> {
  const inside = useRef<Inside>(null);
  const pressed = useEffectEvent(press);
  // A passive effect would run some frames after the dialog is drawn, and lose what is pressed meanwhile.
  useLayoutEffect(() => listenToDialogs({ press: (event, dialog) => pressed(event, dialog), inside }), []);
  return inside;
}

interface KeyListener {
  press: DialogKeyHandler;
  /** Absent: for every dialog, after its own keys. */
  inside?: RefObject<Element | null>;
  /** Gets a key before the dialog's own handlers. */
  isFirst?: boolean;
  /** Gets only what all the others leave. */
  isLast?: boolean;
}

const listeners = new Set<KeyListener>();

/** All that open dialogs do with keys goes through one listener, ahead of the page's own ones, so that a key acts once. */
export function listenToDialogs(listener: KeyListener): () => void {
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
  const all = [...listeners];
  const own = all.filter(({ inside }) => inside?.current && dialog.contains(inside.current));
  const general = all.filter(({ inside, isFirst, isLast }) => !inside && !isFirst && !isLast);
  return [
    ...all.filter(({ isFirst }) => isFirst),
    ...own.sort(innerFirst),
    ...general,
    ...all.filter(({ isLast }) => isLast),
  ];
}

function innerFirst(one: KeyListener, other: KeyListener): number {
  if (!one.inside?.current || !other.inside?.current) return 0;
  const otherFollows =
    one.inside.current.compareDocumentPosition(other.inside.current) & Node.DOCUMENT_POSITION_FOLLOWING;
  return otherFollows ? 1 : -1;
}
