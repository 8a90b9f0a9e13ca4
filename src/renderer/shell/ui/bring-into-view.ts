/** As a `ref`, it scrolls to its element when that gets it, and no further than needed. */
export function bringIntoView(element: HTMLElement | null): void {
  element?.scrollIntoView({ block: 'nearest' });
}
