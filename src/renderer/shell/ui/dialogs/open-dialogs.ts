const openDialogs = '[role="dialog"][data-state="open"], [role="dialog"][aria-modal="true"], .dialog-content';

/** While a dialog is open the keys are its own; a page's global keys rest. */
export function isDialogOpen(): boolean {
  return document.querySelector(openDialogs) !== null;
}

/** Whether a dialog lies over the page. A popover, which counts as one for the keys, only stands beside its button. */
export function isPageCovered(): boolean {
  return [...document.querySelectorAll(openDialogs)].some((dialog) => !dialog.closest(popper));
}

const popper = '[data-radix-popper-content-wrapper]';

/** Hears of every dialog that opens or closes. Answers the function that ends it. */
export function subscribeDialogs(listener: () => void): () => void {
  const observer = new MutationObserver(listener);
  observer.observe(document.body, { childList: true });
  return () => observer.disconnect();
}

/** Dialogs are appended to the page as they open, so the last one lies on top. */
export function topDialog(): Element | null {
  return [...document.querySelectorAll(openDialogs)].at(-1) ?? null;
}
