const openDialogs = '[role="dialog"][data-state="open"], [role="dialog"][aria-modal="true"], .dialog-content';

/** While a dialog is open the keys are its own; a page's global keys rest. */
export function isDialogOpen(): boolean {
  return document.querySelector(openDialogs) !== null;
}

/** Dialogs are appended to the page as they open, so the last one lies on top. */
export function topDialog(): Element | null {
  return [...document.querySelectorAll(openDialogs)].at(-1) ?? null;
}
