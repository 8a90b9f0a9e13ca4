import type { RefObject } from 'react';
import { type DialogKeyHandler, useDialogKeys } from '../../keys/dialog-keys.ts';
import { isForList, useKeysAhead } from '../../keys/type-ahead.ts';

/**
 * For `useDialogKeys`: the arrows carry the focus through the dialog's buttons marked `data-row`, so that Enter presses one.
 * Down comes into the list from anywhere; up from its first row goes back to the first field.
 */
export const walkRows: DialogKeyHandler = ({ key }, dialog) => {
  if ((key !== 'ArrowDown' && key !== 'ArrowUp') || isInDateField()) return false;

  const focused = document.activeElement;
  const rows = [...dialog.querySelectorAll<HTMLElement>('[data-row]:enabled')];
  const place = rows.findIndex((row) => (row.closest('li') ?? row).contains(focused));
  const next = key === 'ArrowDown' ? rows[place + 1] : (rows[place - 1] ?? dialog.querySelector('input'));
  next?.focus();
  return true;
};

/** Arrows change the date. */
function isInDateField(): boolean {
  return document.activeElement?.matches('input[type="date"]') ?? false;
}

/** `walkRows` for a list that is read from the server. While it is awaited, the keys that lead into it wait. */
export function useRowKeys(isAwaited: boolean): RefObject<HTMLDivElement | null> {
  const isAhead = useKeysAhead(isAwaited);
  return useDialogKeys((event, dialog) => {
    const waits = isForList(event) && !isInDateField() && isAhead(event);
    return waits || walkRows(event, dialog);
  });
}

/** A row of a dialog's list that is pressed as a whole. */
export const pressableRowClasses =
  'flex min-h-14 w-full items-center gap-3 rounded-control px-3 py-1.5 text-left -outline-offset-2 hover:bg-canvas focus-visible:bg-accent-soft';
