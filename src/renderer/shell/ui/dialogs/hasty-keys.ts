/** Nobody reads a dialog and answers it in less. */
export const REACTION_MS = 500;

/** When Enter or the space bar was pressed, if no other key or click followed. */
let pressedAt = Number.NEGATIVE_INFINITY;

/** The last two keys or clicks, the latest last. */
let latest: (Event | undefined)[] = [];

const presses = ['keydown', 'pointerdown'];

const isPress = ({ key }: KeyboardEvent) => key === 'Enter' || key === ' ';

/** Such as Shift, or an accent that waits for its letter ("Dead"). */
export function isPartOfNext(event: Event): boolean {
  return event instanceof KeyboardEvent && ['Shift', 'CapsLock', 'Control', 'Dead'].includes(event.key);
}

/** From this call on `ignoreHastyKeys` knows what was pressed before. Answers the function that ends it. */
export function rememberKeys(): () => void {
  const remember = (event: Event) => {
    const isPressed = event instanceof KeyboardEvent && isPress(event);
    pressedAt = isPressed ? event.timeStamp : Number.NEGATIVE_INFINITY;
    if (!isPartOfNext(event)) latest = [latest.at(-1), event];
  };
  for (const kind of presses) window.addEventListener(kind, remember, { capture: true });
  return () => {
    for (const kind of presses) window.removeEventListener(kind, remember, { capture: true });
  };
}

/** The last key or click before this one, or of all. */
export function pressBefore(event?: Event): Event | undefined {
  return latest.findLast((press) => press !== event);
}

/** The same key as just before, as when F2 bounces. What was typed ahead is pressed by a script, after the user's own last key. */
export function isSecondPress(event: KeyboardEvent): boolean {
  const before = pressBefore(event);
  if (!(before instanceof KeyboardEvent) || before.key !== event.key) return false;
  // After an Enter that had waited for a list, the user's own chooses in what it opened. F2 has led to the payment by then.
  return before.isTrusted === event.isTrusted || (event.isTrusted && event.key === 'F2');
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

/** For the keys of a dialog that Enter answers as it stands: tells the second Enter of the double press that opened it. */
export function createHastyReader(): (event: KeyboardEvent) => boolean {
  let earlierAt = pressedAt;
  return ({ key, repeat, timeStamp }) => {
    const isHasty = key === 'Enter' && (repeat || timeStamp - earlierAt < REACTION_MS);
    earlierAt = isHasty ? timeStamp : Number.NEGATIVE_INFINITY;
    return isHasty;
  };
}
