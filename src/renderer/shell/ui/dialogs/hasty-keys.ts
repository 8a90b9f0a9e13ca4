/** Nobody reads a dialog and answers it in less. */
export const REACTION_MS = 500;

/** When Enter or the space bar was pressed, if no other key followed. */
let pressedAt = Number.NEGATIVE_INFINITY;

const isPress = ({ key }: KeyboardEvent) => key === 'Enter' || key === ' ';

/** From this call on `ignoreHastyKeys` knows what was pressed before. Answers the function that ends it. */
export function rememberKeys(): () => void {
  const remember = (event: KeyboardEvent) => {
    pressedAt = isPress(event) ? event.timeStamp : Number.NEGATIVE_INFINITY;
  };
  window.addEventListener('keydown', remember, { capture: true });
  return () => window.removeEventListener('keydown', remember, { capture: true });
}

/**
 * The second Enter of a double press, or one still held down, was meant for what lay there before the dialog: it doesn't press the
 * button that has got the focus by itself. Takes that button or the dialog's frame, as they appear.
 */
export function ignoreHastyKeys(place: HTMLElement | null): void {
  if (!place) return;
  let earlierAt = pressedAt;
  // The focus moves in only after this call.
  queueMicrotask(() => {
    const first = document.activeElement;
    place.addEventListener('keydown', (event) => {
      if (!isPress(event)) return;
      const isHasty = event.repeat || event.timeStamp - earlierAt < REACTION_MS;
      earlierAt = event.timeStamp;
      if (isHasty && event.target === first) event.preventDefault();
    });
  });
}
