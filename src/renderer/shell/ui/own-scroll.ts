/**
 * A ref for lists that float above a dialog: the dialog's scroll lock listens on the document and cancels the wheel
 * and the finger everywhere outside of the dialog.
 */
export function keepOwnScroll(element: HTMLElement | null) {
  if (!element) return;
  const keep = (event: Event) => event.stopPropagation();
  element.addEventListener('wheel', keep);
  element.addEventListener('touchmove', keep);
  return () => {
    element.removeEventListener('wheel', keep);
    element.removeEventListener('touchmove', keep);
  };
}
