/** As a `ref`, it scrolls to its element when that gets it, and no further than needed. */
export function bringIntoView(element: HTMLElement | null): void {
  element?.scrollIntoView({ block: 'nearest' });
}

/** For a list's marked row. One under the mouse stays where it is: the list would move on, and the click take its neighbour. */
export function bringMarkedIntoView(row: HTMLElement | null): void {
  if (!row?.matches(':hover')) bringIntoView(row);
}

/** For a page's tab, as a `ref`. All tabs share one scrolling area, which would open the next one where the last was left. */
export function startAtTop(pane: HTMLElement | null): void {
  pane?.closest('[data-page-scroll]')?.scrollTo(0, 0);
}
