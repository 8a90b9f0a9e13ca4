/** The button to which an arrow key leads from the focused one; null at the edge, or for another key. */
export function cellAfterKey(table: HTMLTableElement, key: string): HTMLButtonElement | null {
  const focused = document.activeElement?.closest<HTMLButtonElement>('tbody button');
  const row = focused?.closest('tr');
  if (!focused || !row || !table.contains(row)) return null;

  const buttons = [...row.querySelectorAll('button')];
  const place = buttons.indexOf(focused);
  if (key === 'ArrowRight') return buttons[place + 1] ?? null;
  if (key === 'ArrowLeft') return buttons[place - 1] ?? null;
  if (key === 'Home') return buttons[0] ?? null;
  if (key === 'End') return buttons.at(-1) ?? null;

  const other = { ArrowDown: row.nextElementSibling, ArrowUp: row.previousElementSibling }[key];
  return other ? buttonOnDay([...other.querySelectorAll('button')], focused.dataset.day) : null;
}

/** A booked button covers several days, and begins on the first of them that is shown. */
function buttonOnDay(buttons: HTMLButtonElement[], day: string | undefined): HTMLButtonElement | null {
  const upToDay = buttons.filter((button) => !button.dataset.day || (day !== undefined && button.dataset.day <= day));
  return upToDay.at(-1) ?? null;
}
