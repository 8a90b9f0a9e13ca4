import type { FocusEvent, FocusEventHandler, MouseEvent, MouseEventHandler } from 'react';

interface Handlers {
  onFocus?: FocusEventHandler<HTMLInputElement>;
  onClick?: MouseEventHandler<HTMLInputElement>;
}

/** For a field that holds one number: Tab and every click select all of it, so that what is typed next replaces it. */
export function typedAnew({ onFocus, onClick }: Handlers) {
  return {
    onFocus(event: FocusEvent<HTMLInputElement>) {
      event.currentTarget.select();
      onFocus?.(event);
    },
    onClick(event: MouseEvent<HTMLInputElement>) {
      event.currentTarget.select();
      onClick?.(event);
    },
    /** A click into selected text would place the caret only now, after the selection. */
    onMouseUp: (event: MouseEvent) => event.preventDefault(),
    /** Whoever drags over the selected amount would carry it into another field. */
    onDragStart: (event: MouseEvent) => event.preventDefault(),
  };
}
