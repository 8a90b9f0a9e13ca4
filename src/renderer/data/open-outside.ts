/**
 * Opens a page of another site: in a new tab, or from the desktop edition in the system's browser. It gets no hold on this
 * window, and isn't told where the user came from.
 */
export function openOutside(address: string): void {
  window.open(address, '_blank', 'noopener,noreferrer');
}
