/**
 * The second click of a double click lands on whatever the first one has brought under the pointer: a dialog's backdrop,
 * the next step's button, the next row. From this call on, a repeated click counts only on the control that took the
 * first one, and only while that is in the same state. Keys are left alone. Answers the function that ends it.
 */
export function guardRepeatedClicks(): () => void {
  let taken: Press | null = null;
  let lastRelease: PointerEvent | null = null;
  let isSecondTap = false;
  /** A press that the page hasn't seen, and whose release and click it won't see either. */
  let withheld: PointerEvent | null = null;

  function press(event: PointerEvent) {
    if (!event.isTrusted) return;
    const next = pressOn(event.target);
    const isSameControl = next.control === taken?.control && next.state === taken.state;
    const isRepeated = lastRelease !== null && mayRepeat(lastRelease, event);
    isSecondTap = isRepeated && event.pointerType !== 'mouse';
    withheld = !isSameControl && isRepeated ? event : null;
    if (withheld) event.stopImmediatePropagation();
    else taken = next;
  }

  // Menus open and dialogs close on `pointerdown`, but only the `mousedown` right after it has the system's click count.
  function count(event: MouseEvent) {
    if (withheld?.pointerType !== 'mouse' || event.detail > 1) return swallow(event);
    const firstClick = new PointerEvent('pointerdown', withheld);
    withheld = null;
    taken = pressOn(event.target);
    if (!event.target?.dispatchEvent(firstClick)) event.preventDefault();
  }

  function release(event: PointerEvent) {
    lastRelease = event;
    if (withheld) event.stopImmediatePropagation();
  }

  function swallow(event: MouseEvent) {
    const isByKeyOrCode = event.detail === 0;
    if (isByKeyOrCode || !(withheld || hasChangedUnderPress(event))) return;
    event.preventDefault();
    event.stopImmediatePropagation();
  }

  /** The first click took effect while the button was down for the second one. A checkbox has changed by itself by now. */
  function hasChangedUnderPress({ type, detail, target }: MouseEvent): boolean {
    if (type !== 'click' || !taken) return false;
    const { control, state } = pressOn(target);
    // A tap on what is leaving, as a closed message, ends on what lay beneath.
    if (isSecondTap && !taken.control.isConnected) return state !== taken.state;
    return detail > 1 && control === taken.control && state !== taken.state && !(control instanceof HTMLInputElement);
  }

  const guard = new AbortController();
  const beforeAllOthers = { capture: true, signal: guard.signal };
  window.addEventListener('pointerdown', press, beforeAllOthers);
  window.addEventListener('mousedown', count, beforeAllOthers);
  window.addEventListener('pointerup', release, beforeAllOthers);
  for (const type of ['mouseup', 'click', 'dblclick'] as const) window.addEventListener(type, swallow, beforeAllOthers);
  return () => guard.abort();
}

interface Press {
  control: Element;
  state: string;
}

function pressOn(target: EventTarget | null): Press {
  const element = target instanceof Element ? target : document.documentElement;
  const closest = element.closest(CONTROLS) ?? element;
  const control = closest instanceof HTMLLabelElement ? (closest.control ?? closest) : closest;
  return { control, state: stateOf(control) };
}

const CONTROLS = 'button, a, input, textarea, label, summary, tr, [role=button], [role=option], [role^=menuitem]';

/** What tells that the same element would now do something else. */
function stateOf(control: Element): string {
  if (control instanceof HTMLInputElement) return String(control.checked);
  if (!control.matches('button, a, summary, [role]')) return '';
  return JSON.stringify([
    control.ariaLabel ?? control.textContent,
    control.ariaExpanded,
    control.ariaPressed,
    control.ariaChecked,
    // One "Próximo" may serve all steps of a dialog, and one "Remover" the row that has moved up into its place.
    control.closest('[role=dialog], main')?.querySelector(CURRENT_STEP)?.textContent,
    control.closest('tr, li')?.parentElement?.childElementCount,
  ]);
}

const CURRENT_STEP = '[aria-current=step], [role=tab][aria-selected=true]';

/** A mouse's pace is a setting of the system, which counts its clicks. Not every phone counts taps. */
function mayRepeat(release: PointerEvent, press: PointerEvent): boolean {
  const distance = Math.hypot(press.clientX - release.clientX, press.clientY - release.clientY);
  if (press.button !== 0 || distance > SAME_PLACE_PX) return false;
  return press.pointerType === 'mouse' || press.timeStamp - release.timeStamp < DOUBLE_TAP_MS;
}

const SAME_PLACE_PX = 24;
const DOUBLE_TAP_MS = 350;
