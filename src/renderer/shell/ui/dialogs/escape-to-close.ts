import { type RefObject, useEffect, useEffectEvent, useRef } from 'react';
import { listenToDialogs } from '../../keys/dialog-keys.ts';

/**
 * An Escape that nothing in the topmost dialog takes closes it; one held down closes no further one. Radix learns a drawing
 * late which dialog is on top, and would close the one beneath. The answered ref goes on the overlay.
 */
export function useEscapeToClose(isOpen: boolean, close: () => void): RefObject<HTMLDivElement | null> {
  const overlay = useRef<HTMLDivElement>(null);
  const press = useEffectEvent(({ key, repeat, isComposing }: KeyboardEvent, dialog: Element) => {
    if (key !== 'Escape' || isComposing || !overlay.current?.contains(dialog) || isTooltipShown()) return false;
    if (!repeat) close();
    return true;
  });
  useEffect(() => {
    if (isOpen) return listenToDialogs('frame', (event, dialog) => press(event, dialog));
  }, [isOpen]);
  return overlay;
}

/** For the frame's `onEscapeKeyDown`: an Escape that gets as far as Radix was meant for something above the dialog. */
export function keepOpen(event: Event): void {
  event.preventDefault();
}

function isTooltipShown(): boolean {
  return document.querySelector('[role="tooltip"]') !== null;
}
