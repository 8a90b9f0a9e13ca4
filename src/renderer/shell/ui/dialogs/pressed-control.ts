/** What each button said when it was last pressed. */
const pressedAs = new WeakMap<Element, string>();

/** From this call on `hasNewMeaning` knows what was pressed. Answers the function that ends it. */
export function rememberPresses(): () => void {
  const remember = ({ target }: MouseEvent) => {
    const button = target instanceof Element && target.closest('button:not([role])');
    if (button) pressedAs.set(button, meaningOf(button));
  };
  window.addEventListener('click', remember, { capture: true });
  return () => window.removeEventListener('click', remember, { capture: true });
}

/** The button took a press, and the same element would do the next thing by now: "Aceitar" has become "Iniciar preparo". */
export function hasNewMeaning(button: Element): boolean {
  const pressed = pressedAs.get(button);
  const doesNothing = button.ariaBusy === 'true' || button.ariaDisabled === 'true';
  return pressed !== undefined && !doesNothing && pressed !== meaningOf(button);
}

/** A count or a sum may change without a change of meaning. */
function meaningOf(button: Element): string {
  return (button.ariaLabel ?? button.textContent).replace(/[\d.,]+/g, '');
}
