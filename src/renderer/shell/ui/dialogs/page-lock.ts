import { useEffect } from 'react';
import { afterPicture } from '../after-picture.ts';
import { isTouchScreen } from '../touch-screen.ts';

let locks = 0;

/** Keeps the page under an open dialog from scrolling, at the width that it has. Answers the function that ends it. */
export function lockPage(): () => void {
  locks++;
  // Where the scroll bar takes room, a dialog that is on the screen already would move aside as the bar goes.
  if (isTouchScreen()) afterPicture(settle);
  else settle();
  return () => {
    locks--;
    afterPicture(settle);
  };
}

/** Where one dialog replaces another, the page's scroll bar doesn't come back in between. */
function settle(): void {
  const { style } = document.body;
  const isLocked = locks > 0;
  if (isLocked === (style.overflow === 'hidden')) return;
  style.marginRight = isLocked ? `${innerWidth - document.documentElement.clientWidth}px` : '';
  style.overflow = isLocked ? 'hidden' : '';
}

/**
 * Radix gets this instead of the package `react-remove-scroll-bar`, which adds a style sheet to the page with each dialog and
 * takes it away again: the browser then works out all styles anew, and on a slow phone the dialog opens late.
 */
export function RemoveScrollBar(): null {
  useEffect(lockPage, []);
  return null;
}
