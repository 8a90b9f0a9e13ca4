/** A second's rest ends the typing. Whoever types one key a second still goes on. */
const REST_MS = 1200;

/**
 * Call it as a form's save begins, and the answered function as it ends. Who types the next record's name by then types into no field,
 * and the first space would press the button that has got the focus back: the new form took the rest for the whole name. So space,
 * Enter and Tab press nothing amid such typing, until it rests or goes into a field.
 */
export function ignoreLostTyping(): () => void {
  const listening = new AbortController();
  let isSaving = true;
  let lost = '';
  let lostAt = Number.NEGATIVE_INFINITY;

  function hear(event: KeyboardEvent) {
    const { key, timeStamp, target, ctrlKey, altKey, metaKey } = event;
    const goesOn = timeStamp - lostAt < REST_MS;
    // The focus returns a moment after the form has closed.
    const isLost = isSaving || goesOn || target === document.body;
    if (!isLost || (target instanceof Element && target.matches(TYPED_INTO))) {
      if (!isSaving) listening.abort();
      return;
    }
    if (!goesOn) lost = '';
    lostAt = timeStamp;
    if (ctrlKey || altKey || metaKey) return;
    if (/^\S$/u.test(key)) lost += key;
    // Digits and an Enter may come from a scanner.
    const isAmidTyping = key === ' ' ? lost !== '' : /^(Enter|Tab)$/.test(key) && /\p{L}/u.test(lost);
    if (!isAmidTyping) return;
    event.preventDefault();
    event.stopImmediatePropagation();
  }

  // What a scan's listeners on the window or the counter's on the document take doesn't get here.
  document.addEventListener('keydown', hear, { capture: true, signal: listening.signal });
  return () => {
    isSaving = false;
  };
}

const TYPED_INTO = ':is(input, textarea, select, [role="combobox"]):enabled, [role="menu"], [role="menu"] *';

/**
 * Call it once. Who goes on by one Tab may type the next field's text over a button that lies between: its blanks and the Enter after it
 * don't press that.
 */
export function ignoreTypingOverButtons(): void {
  let typed = '';
  let last: KeyboardEvent | undefined;

  // Comes after all that takes typed keys itself, as a list does that is still loading.
  document.addEventListener('keydown', (event) => {
    const { key, timeStamp, target, ctrlKey, altKey, metaKey } = event;
    if (event.defaultPrevented || ctrlKey || altKey || metaKey || key === 'Shift') return;
    const goesOn = target === last?.target && timeStamp - last.timeStamp < REST_MS;
    if (!goesOn) typed = '';
    // Digits may come from a scanner, and the user's own Enter right after.
    const isAmidTyping = key === ' ' ? typed !== '' : key === 'Enter' && /\p{L}/u.test(typed);
    if (isAmidTyping) event.preventDefault();
    else typed = /^\S$/u.test(key) && isButton(target) ? typed + key : '';
    last = event;
  });
}

const isButton = (target: EventTarget | null) =>
  target instanceof Element && target.matches('button:not([role="combobox"]), [type="checkbox"], [type="radio"]');
