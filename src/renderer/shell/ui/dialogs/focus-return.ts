import { type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react';
import { isDialogOpen, topDialog } from '../../keys/open-dialogs.ts';
import { isTouchScreen } from '../touch-screen.ts';
import { hasNewMeaning } from './pressed-control.ts';

/**
 * Moves the focus into a dialog as it opens, and back to where it was when the dialog closes. `endsStep`: the dialog tells what a
 * press has done, or asks whether it should be, and the button that took it may be the next step's by now.
 */
export function useFocusReturn(
  isOpen: boolean,
  onOpenAutoFocus: (event: Event) => void = focusFirstField,
  endsStep = false,
) {
  const opener = useRef<Element | null>(null);
  const openersRow = useRef<Element | null>(null);
  /** From the closing until the focus has returned. */
  const closing = useRef<AbortController | null>(null);
  // Read before the dialog is there: a field of its own may take the focus as it appears.
  const [{ wasOpen, from }, setOpening] = useState({ wasOpen: false, from: document.activeElement });
  if (wasOpen !== isOpen) setOpening({ wasOpen: isOpen, from: isOpen ? document.activeElement : from });

  const returnFocus = useEffectEvent(() => {
    if (!closing.current) return;
    endClosing();
    returnTo(opener.current?.isConnected ? opener.current : focusWithoutOpener(openersRow.current));
    if (!isDialogOpen()) pageFocus = null;
  });

  useEffect(() => {
    if (!isOpen) return;
    endClosing();
    opener.current = focusedBefore(from);
    openersRow.current = opener.current?.closest('tr, li, article') ?? null;
    return () => {
      closing.current = new AbortController();
      // Radix returns the focus a moment after the dialog has gone. The next key may be faster, and must find it; a second Enter
      // must not press the opener.
      const hear = ({ key }: KeyboardEvent) => key !== 'Enter' && key !== ' ' && isFocusLost() && returnFocus();
      window.addEventListener('keydown', hear, { capture: true, signal: closing.current.signal });
    };
  }, [isOpen, from]);

  function endClosing() {
    closing.current?.abort();
    closing.current = null;
  }

  function returnTo(target: Element | null) {
    if (!(target instanceof HTMLElement) || isFocusHeldAbove(target)) return;
    if (endsStep && hasNewMeaning(target)) return focusBeside(target);
    target.focus();
    if (endsStep) leaveNextStep(target);
    // What the dialog has changed is read again a moment later, and may take the target from the screen.
    const stayNear = () => !target.isConnected && isFocusLost() && returnTo(focusWithoutOpener(openersRow.current));
    target.addEventListener('blur', () => queueMicrotask(stayNear), { once: true });
  }

  return {
    onOpenAutoFocus,
    onCloseAutoFocus(event: Event) {
      event.preventDefault();
      returnFocus();
    },
  };
}

/** As `useFocusReturn`, for a dialog without Radix, which is there only while it is open. The answered ref goes on its frame. */
export function useOwnFocus(focusInside: (event: Event) => void): RefObject<HTMLDivElement | null> {
  const dialog = useRef<HTMLDivElement>(null);
  const { onOpenAutoFocus, onCloseAutoFocus } = useFocusReturn(true, focusInside);
  const enter = useEffectEvent(onOpenAutoFocus);
  const leave = useEffectEvent(onCloseAutoFocus);
  useEffect(() => {
    const frame = dialog.current;
    if (!frame) return;
    frame.addEventListener('open', (event) => enter(event), { once: true });
    frame.dispatchEvent(new Event('open'));
    const endKeeping = keepFocusWithin(frame);
    return () => {
      endKeeping();
      leave(new Event('close'));
    };
  }, []);
  return dialog;
}

/** Enter must not press what the control has become; Tab goes on from there. */
function focusBeside({ parentElement }: HTMLElement): void {
  if (!parentElement) return;
  if (!parentElement.hasAttribute('tabindex')) {
    parentElement.tabIndex = -1;
    parentElement.addEventListener('blur', () => parentElement.removeAttribute('tabindex'), { once: true });
  }
  parentElement.focus({ preventScroll: true });
}

/** What the dialog has started may still be running, and make the button the next step's only as it ends. */
function leaveNextStep(button: HTMLElement): void {
  const observer = new MutationObserver(() => hasNewMeaning(button) && focusBeside(button));
  observer.observe(button, { childList: true, characterData: true, attributes: true, subtree: true });
  for (const end of ['blur', 'click']) button.addEventListener(end, () => observer.disconnect(), { once: true });
}

/** What had the focus may go, such as the button of a line that it removes. Answers the function that ends it. */
function keepFocusWithin(dialog: HTMLElement): () => void {
  const observer = new MutationObserver(() => {
    if (isFocusLost() && topDialog() === dialog) dialog.focus();
  });
  observer.observe(dialog, { childList: true, subtree: true });
  return () => observer.disconnect();
}

/**
 * The dialog that this one was opened from may have closed with it, or may show its next step by now. In a list on the page the
 * row may have lost only the button.
 */
function focusWithoutOpener(row: Element | null): Element | null {
  const dialog = topDialog();
  if (dialog) return dialog.contains(document.activeElement) ? null : dialog;
  if (pageFocus?.isConnected || !row?.isConnected) return pageFocus;
  return row.matches('[tabindex]') ? row : row.querySelector('a[href], button:enabled, input:enabled');
}

function isFocusLost(): boolean {
  return document.activeElement === document.body;
}

/** For dialogs whose keys must not press a button: the focus goes to the frame. */
export function focusFrame(event: Event) {
  event.preventDefault();
  (event.currentTarget as HTMLElement).focus();
}

/** Where the page had the focus under the open dialogs. */
let pageFocus: Element | null = null;

/** Where dialogs had the focus as others opened over them, the latest last. */
let dialogFocuses: Element[] = [];

/** A dialog that opens as another one closes finds no focus; it returns it to where the first one came from. */
function focusedBefore(focused: Element | null): Element | null {
  dialogFocuses = dialogFocuses.filter(({ isConnected }) => isConnected);
  // Radix leaves a closed dialog on the page for one drawing more.
  const isLeaving = focused?.closest('[role="dialog"][data-state="closed"]');
  if (!focused?.isConnected || focused === document.body || isLeaving) {
    return dialogFocuses.at(-1) ?? pageFocus;
  }
  rememberFocus(focused);
  return focused;
}

/** For what is about to lose the focus without a dialog: the next one that opens returns it there. */
export function rememberFocus(focused: Element): void {
  if (focused.closest('[role="dialog"], [role="alertdialog"]')) dialogFocuses.push(focused);
  else pageFocus = focused;
}

/** The focus returns a moment late. A dialog that has opened meanwhile would pull it back, and select what was typed so far. */
function isFocusHeldAbove(target: Element): boolean {
  const dialog = topDialog();
  if (!dialog) return false;
  return dialog.contains(document.activeElement) && !dialog.contains(target);
}

/** The element marked `data-focus`, else the first field; on touch screens only the frame, or the keyboard covers it. */
export function focusFirstField(event: Event) {
  event.preventDefault();
  const frame = event.currentTarget as HTMLElement;
  const field =
    frame.querySelector<HTMLElement>('[data-focus]:enabled') ??
    frame.querySelector<HTMLElement>(':is(input, textarea, [role="combobox"]):enabled:not([hidden], [inert] *)');
  (isTouchScreen() || !field ? frame : field).focus();
}
