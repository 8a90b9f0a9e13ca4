import type { FormEvent, MouseEvent, RefObject } from 'react';
import { isOnToast } from '../on-toast.ts';

/**
 * A click beside a dialog, often a stray one, closes it only while it holds nothing that the user has entered: typed text, or a
 * form's changed values, which `useForm` marks. A form of another kind marks its own with `data-entered`; what is typed into a
 * search is none. `overlay` lies around the dialog.
 */
export function keepingEntries(overlay: RefObject<Element | null>) {
  return {
    onInput({ currentTarget: dialog, target }: FormEvent<HTMLElement>) {
      const field = target as Element;
      if (dialog.contains(field) && !field.matches(searches)) dialog.setAttribute(ENTERED, '');
    },
    onInteractOutside(event: CustomEvent<{ originalEvent: Event }>) {
      const { originalEvent } = event.detail;
      const isToast = originalEvent instanceof PointerEvent && isOnToast(originalEvent);
      if (isToast || overlay.current?.querySelector(`[${ENTERED}]`)) event.preventDefault();
    },
  };
}

/** For the overlay: a click that closes nothing leaves the focus in the field, too. */
export function keepFocus(event: MouseEvent): void {
  if (event.target === event.currentTarget) event.preventDefault();
}

export const ENTERED = 'data-entered';

/** In any dialog or form, also a short one that may be closed unasked. */
export function isAnythingEntered(): boolean {
  return document.querySelector(`[${ENTERED}]`) !== null;
}

const searches = '[type="search"], [role="combobox"], search *';
