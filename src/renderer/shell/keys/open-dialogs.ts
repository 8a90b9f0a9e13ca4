const openDialogs = '[role="dialog"][data-state="open"], [role="dialog"][aria-modal="true"], .dialog-content';

/** While a dialog is open the keys are its own; a page's global keys rest. */
export function isDialogOpen(): boolean {
  return document.querySelector(openDialogs) !== null;
}

/** Whether the topmost one lies over another. */
export function isOverDialog(): boolean {
  return document.querySelectorAll(openDialogs).length > 1;
}

/** The topmost last. A popover, which counts as a dialog for the keys, only stands beside its button. */
export function dialogsOverPage(): Element[] {
  return [...document.querySelectorAll(openDialogs)].filter((dialog) => !dialog.closest(popper));
}

/** What lies over the page, on top. */
export function pageCover(): 'dialog' | 'sheet' | null {
  const top = dialogsOverPage().at(-1);
  if (!top) return null;
  const { left, right } = top.getBoundingClientRect();
  return left > 0 && right >= window.innerWidth ? 'sheet' : 'dialog';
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
