/**
 * Between a date or time and the next field, the browser stops at the button that opens its calendar or clock. What is typed there for
 * the next field would be lost, or replace this one. Call it once: Tab then leads past it, in both directions. The space bar still opens it.
 */
export function passOverPickers(): void {
  const { classList } = document.documentElement;
  function hideThem({ key }: KeyboardEvent) {
    if (key !== 'Tab') return;
    classList.add(withoutPickers);
    // The focus has moved by then.
    setTimeout(() => classList.remove(withoutPickers));
  }
  window.addEventListener('keydown', hideThem, { capture: true });
}

const withoutPickers = '[&_::-webkit-calendar-picker-indicator]:invisible';
