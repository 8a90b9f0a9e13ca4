import { isTypedField } from '../shell/keys/field-text.ts';
import { isDialogOpen } from '../shell/keys/open-dialogs.ts';
import { REACTION_MS } from '../shell/keys/paces.ts';
import { pressBefore, pressOf } from '../shell/keys/presses.ts';
import { followsScan, scannedCode } from '../shell/keys/scanned-codes.ts';
import { normalizeErrorText, type PrintResult } from './print-result.ts';

const LONGEST_WAIT_FOR_IMAGES = 1200;
const LONGEST_DIALOG = 60_000;

/** Opens the print dialog for a page that the user doesn't see. The page stays until the dialog is closed. */
export async function printInHiddenFrame(html: string, width = 1, height = 1): Promise<PrintResult> {
  const frame = document.createElement('iframe');
  frame.ariaHidden = 'true';
  frame.tabIndex = -1;
  frame.style.cssText = `position: fixed; left: -9999px; width: ${width}px; height: ${height}px;
    border: 0; opacity: 0; pointer-events: none`;
  document.body.append(frame);
  const page = frame.contentWindow;
  if (!page) {
    frame.remove();
    const error = 'Não foi possível preparar a área de impressão neste navegador.';
    return { ok: false, source: 'browser-iframe', error, printerName: null };
  }

  writePage(page, html);
  takePrintersPaper(page);
  const removeSoon = () => setTimeout(() => frame.remove(), 300);
  page.addEventListener('afterprint', removeSoon, { once: true });
  setTimeout(removeSoon, LONGEST_DIALOG);
  // Until the dialog opens the caller is busy, and drops a second press.
  await printWhenReady(page);
  return { ok: true, source: 'browser-iframe', error: null, printerName: null };
}

/** Prints in a window that is open already, so that no pop-up blocker stands in the way, and closes it afterwards. */
export function printInWindow(page: Window, html: string, { forPdf = false } = {}): PrintResult {
  try {
    writePage(page, html);
    if (!forPdf) takePrintersPaper(page);
    // Firefox fires the event when the dialog opens, and closes no window that has one. The page's own timer waits for its end.
    page.addEventListener('afterprint', () => page.setTimeout(() => page.close(), 150), { once: true });
    void printWhenReady(page);
    return { ok: true, source: 'browser-window', error: null, printerName: null };
  } catch (failure) {
    const error = normalizeErrorText(failure) ?? 'Não foi possível abrir a janela de impressão do navegador.';
    return { ok: false, source: 'browser-window', error, printerName: null };
  }
}

/** Shows the page in a window that is open already; whether to print it is left to the user. */
export function showInWindow(page: Window, html: string): void {
  writePage(page, html);
  setTimeout(() => page.focus(), 150);
}

/** Answers when each image has loaded or failed, but doesn't wait for ever. */
async function waitForImages(page: Window): Promise<void> {
  const loading = [...page.document.images].filter(({ complete }) => !complete);
  const settled = loading.map(
    (image) =>
      new Promise((settle) => {
        image.addEventListener('load', settle, { once: true });
        image.addEventListener('error', settle, { once: true });
      }),
  );
  const patience = new Promise((end) => page.setTimeout(end, LONGEST_WAIT_FOR_IMAGES));
  await Promise.race([Promise.all(settled), patience]);
}

function writePage(page: Window, html: string): void {
  page.document.open();
  page.document.write(html);
  page.document.close();
}

/** A roll receipt runs on over the printer's own paper; at its fixed size it would be shrunk to one sheet. */
function takePrintersPaper(page: Window): void {
  const paper = page.document.getElementById('roll-paper');
  if (paper) paper.textContent = printersPaper;
}

/**
 * A printer's head is narrower than its roll, and loses what lies beside it: of 80 mm it prints 72, of 58 mm 48. Browsers keep to
 * what the driver can print: Firefox where any margin is asked for, Chrome once it knows `page-margin-safety`. Where the page is
 * as wide as a roll all the same, the receipt leaves the edges free.
 */
const printersPaper = `
  @page { margin: 0.1mm; page-margin-safety: clamp; }
  html { container-type: inline-size; }
  @container (56mm < width < 60mm) or (width > 77mm) { body { padding-inline: 5mm; } }
`;

/** Answers when the dialog is about to open. */
async function printWhenReady(page: Window): Promise<void> {
  await waitForImages(page);
  while (isTypingOn()) await new Promise((pause) => setTimeout(pause, 50));
  // The dialog halts all scripts, so the caller gets its answer first.
  setTimeout(() => {
    const focused = document.activeElement;
    const { selectionStart = null, selectionEnd = null } = isTypedField(focused) ? focused : {};
    page.focus();
    page.print();
    // Left in a hidden frame, the focus would swallow the next scan. The body takes it only from an element that gives it up.
    const { activeElement } = document;
    if (activeElement === focused) return;
    if (activeElement instanceof HTMLElement) activeElement.blur();
    if (focused instanceof HTMLElement) focused.focus();
    // An amount selects itself, and the digits that are still to come would replace those typed before.
    if (isTypedField(focused) && selectionStart !== null) focused.setSelectionRange(selectionStart, selectionEnd);
  });
}

/**
 * Browsers drop what is typed while they print. Right after a scan, or once the last dialog has closed, nobody types for a moment, and a
 * pause would only bring the printing closer to the next article.
 */
function isTypingOn(): boolean {
  const last = pressBefore();
  if (!(last instanceof KeyboardEvent) || scannedCode(last) || followsScan(last)) return false;
  const hasClosedDialog = pressOf(last)?.layers.length && !isDialogOpen();
  return !hasClosedDialog && performance.now() - last.timeStamp < REACTION_MS;
}
