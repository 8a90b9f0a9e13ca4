import type { DialogKeyHandler } from '../dialogs/dialog-keys.ts';

/**
 * For `useDialogKeys`: the arrows carry the focus through the dialog's buttons marked `data-row`, so that Enter presses one.
 * Down comes into the list from anywhere; up from its first row goes back to the first field.
 */
export const walkRows: DialogKeyHandler = ({ key }, dialog) => {
  const focused = document.activeElement;
  if ((key !== 'ArrowDown' && key !== 'ArrowUp') || focused?.matches('input[type="date"]')) return false;

  const rows = [...dialog.querySelectorAll<HTMLElement>('[data-row]:enabled')];
  const place = rows.findIndex((row) => (row.closest('li') ?? row).contains(focused));
  const next = key === 'ArrowDown' ? rows[place + 1] : (rows[place - 1] ?? dialog.querySelector('input'));
  next?.focus();
  return true;
};

/** A row of a dialog's list that is pressed as a whole. */
export const pressableRowClasses =
  'flex min-h-14 w-full items-center gap-3 rounded-control px-3 py-1.5 text-left -outline-offset-2 hover:bg-canvas focus-visible:bg-accent-soft';
