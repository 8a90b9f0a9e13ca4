import { useEffect } from 'react';
import { afterPicture } from '../after-picture.ts';

let locks = 0;

/** Keeps the page under an open dialog from scrolling, at the width that it has. Answers the function that ends it. */
export function lockPage(): () => void {
  const { style } = document.body;
  let isLocked = false;
  const callOff = afterPicture(() => {
    isLocked = true;
    if (locks++ > 0) return;
    style.marginRight = `${innerWidth - document.documentElement.clientWidth}px`;
    style.overflow = 'hidden';
  });
  return () => {
    callOff();
    if (isLocked && --locks === 0) style.marginRight = style.overflow = '';
  };
}

/**
 * Radix gets this instead of the package `react-remove-scroll-bar`, which adds a style sheet to the page with each dialog and
 * takes it away again: the browser then works out all styles anew, and on a slow phone the dialog opens late.
 */
export function RemoveScrollBar(): null {
  useEffect(lockPage, []);
  return null;
}
