import { topDialog } from '../../shell/keys/open-dialogs.ts';
import type { Control } from './focus-map.ts';

/** Spread on an element, it names it for the focus map. */
export function control(name: Control) {
  return { 'data-payment-control': name };
}

export function focusedControl(): Control | undefined {
  return (document.activeElement as HTMLElement | null)?.dataset.paymentControl as Control | undefined;
}

/** The first that is shown takes the focus, a field with its text selected. Under another dialog none does. */
export function focusFirst(...names: Control[]): void {
  const dialog = topDialog();
  const found = names.map((name) => dialog?.querySelector<HTMLElement>(`[data-payment-control="${name}"]:enabled`));
  const target = found.find(Boolean);
  target?.focus();
  if (target instanceof HTMLInputElement) target.select();
}
