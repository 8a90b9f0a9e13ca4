import { useState } from 'react';
import type { ListRow } from './use-selection.ts';

/**
 * The record whose dialog is open as its list has it now, not as it was at the click. One that drops out of the list, like a
 * debtor who has paid, stays as last listed.
 */
export function useListedCopy<Row extends ListRow>(
  opened: Row | null | undefined,
  rows: readonly Row[] | undefined,
): Row | undefined {
  const [last, setLast] = useState<Row>();
  const listed = opened ? rows?.find(({ id }) => id === opened.id) : undefined;
  const current = listed ?? (last?.id === opened?.id ? last : undefined) ?? opened ?? undefined;
  if (current !== last) setLast(current);
  return current;
}
