import { useRef } from 'react';

/** Moves the focus into a dialog as it opens, and back to where it was when the dialog closes. */
export function useFocusReturn(focusInside: (event: Event) => void = focusFirstField) {
  const opener = useRef<Element | null>(null);
  return {
    onOpenAutoFocus(event: Event) {
      opener.current = document.activeElement;
      focusInside(event);
    },
    onCloseAutoFocus(event: Event) {
      event.preventDefault();
      if (opener.current instanceof HTMLElement) opener.current.focus();
    },
  };
}

/** The element marked `data-focus`, else the first field; on touch screens only the frame, or the keyboard covers it. */
function focusFirstField(event: Event) {
  event.preventDefault();
  const frame = event.currentTarget as HTMLElement;
  const field =
    frame.querySelector<HTMLElement>('[data-focus]:enabled') ??
    frame.querySelector<HTMLElement>(':is(input, textarea, [role="combobox"]):enabled');
  const touch = window.matchMedia('(pointer: coarse)').matches;
  (touch || !field ? frame : field).focus();
}
