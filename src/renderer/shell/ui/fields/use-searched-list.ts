import { useId, useState } from 'react';
import { noteEarlierText } from '../../keys/presses.ts';
import type { ResultRowPlace } from '../tables/result-row.tsx';

/**
 * The list under a search field, and its active row: the one that Enter takes. The focus stays in the field, so that its
 * attributes tell where the keys have led.
 *
 * `start` is the row that is active at first, -1 for none.
 */
export function useSearchedList(length: number, start = 0) {
  const id = useId();
  const [active, setActive] = useState(start);
  const first = Math.min(start, 0);
  const last = Math.max(length - 1, first);
  if (active > last) setActive(last);

  return {
    ...searchedListProps(id, length, active),
    active,
    point: setActive,
    /** To the next row or the one before, and no further than the list goes. */
    step: (by: 1 | -1) => setActive((from) => Math.max(Math.min(from + by, last), Math.min(from, 0))),
  };
}

/** For a dialog's keys: what is typed belongs in its search, also after a click or a Tab has taken the focus away, and on a touch screen. */
export function returnToSearch({ key, ctrlKey, metaKey }: KeyboardEvent, field: HTMLInputElement | null): void {
  // The space bar is left out: it presses buttons.
  if (!field || !/^(\S|Backspace)$/.test(key) || ctrlKey || metaKey) return;
  noteEarlierText(field);
  field.focus();
}

/** For a list whose active row is known otherwise. */
export function searchedListProps(id: string, length: number, active: number) {
  const rowId = (index: number) => `${id}-${index}`;
  return {
    /** For the search field. */
    field: {
      role: 'combobox',
      'aria-expanded': length > 0,
      'aria-controls': length > 0 ? id : undefined,
      'aria-activedescendant': active >= 0 && active < length ? rowId(active) : undefined,
    },
    /** The list's own. */
    id,
    row: (index: number): ResultRowPlace => ({ id: rowId(index), index, isHighlighted: index === active }),
  } as const;
}
