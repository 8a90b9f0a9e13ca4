import { useEffect } from 'react';
import { listenToDialogs } from '../keys/dialog-keys.ts';

/**
 * While a component with this hook is mounted, Escape, Enter and F2 press the marked controls of the topmost dialog: `data-modal-cancel`,
 * `data-modal-primary` and `data-modal-finalize`. Enter in a field first walks on to the next one.
 */
export function useModalKeyboard(enabled = true): void {
  useEffect(() => (enabled ? listenToDialogs('form', pressMarkedControl) : undefined), [enabled]);
}

const marked = {
  cancel: '[data-modal-cancel], [data-testid="button-cancel"]',
  primary: '[data-modal-primary], [data-testid="button-confirm"]',
  finalize: '[data-modal-finalize], [data-testid="button-finalize"], [data-testid="panel-confirm"]',
};

/** A key whose control the dialog lacks keeps its usual effect. */
function pressMarkedControl(event: KeyboardEvent, dialog: Element): boolean {
  if (event.ctrlKey || event.altKey || event.metaKey || event.shiftKey) return false;
  switch (event.key) {
    case 'Escape':
      return act(event, dialog.querySelector<HTMLElement>(marked.cancel), click);
    case 'F2':
      return act(event, dialog.querySelector<HTMLElement>(marked.finalize), click);
    case 'Enter':
      return pressEnter(event, dialog);
    default:
      return false;
  }
}

function pressEnter(event: KeyboardEvent, dialog: Element): boolean {
  const primary = dialog.querySelector<HTMLElement>(marked.primary);
  const focused = document.activeElement;
  if (!focused?.matches(fields)) return act(event, primary, click);
  if (!primary && focused.matches('textarea')) return false;

  const controls = [...dialog.querySelectorAll<HTMLElement>(focusable)].filter(canTakeFocus);
  const place = controls.indexOf(focused as HTMLElement);
  const following = place < 0 ? [] : controls.slice(place + 1);
  const next = primary ? following[0] : following.find((control) => control.matches(fields));
  return next ? act(event, next, enter) : act(event, primary, click);
}

const fields =
  'input:not([type="checkbox"], [type="radio"], [type="button"], [type="submit"], [type="file"]), textarea, select, [role="combobox"]';
const focusable = 'input, textarea, select, button, [tabindex]';

function canTakeFocus(control: HTMLElement): boolean {
  return (
    control.tabIndex >= 0 && !control.matches(':disabled') && control.checkVisibility({ visibilityProperty: true })
  );
}

/** A key held down acts once: the Enter that opened a form must not run through it and save. */
function act(event: KeyboardEvent, control: HTMLElement | null, action: (control: HTMLElement) => void): boolean {
  if (control && !event.repeat) action(control);
  return control !== null;
}

const click = (control: HTMLElement) => control.click();

function enter(field: HTMLElement) {
  field.focus();
  if (field instanceof HTMLInputElement) field.select();
}
