import '../../src/renderer/data/desktop-start-up.ts';

/** What the tests of printing use inside a page. */
export { salvarConfigImpressao } from '../../src/renderer/data/company/impressao.ts';
export { loginWithOfflineFallback } from '../../src/renderer/data/session/login.ts';
export { cutsRequestedCopies, placeCopies, repeatInPage } from '../../src/renderer/printing/copies.ts';
export { html } from '../../src/renderer/printing/html.ts';
export { getCounterPrintContext } from '../../src/renderer/printing/print-context.ts';
export { printDocument } from '../../src/renderer/printing/print-document.ts';
export { qrCode } from '../../src/renderer/printing/qr-code.ts';
export { receiptPage } from '../../src/renderer/printing/receipt-page.ts';
export { saveHtmlAsPdf } from '../../src/renderer/printing/save-html-as-pdf.ts';
export { rememberKeys } from '../../src/renderer/shell/keys/presses.ts';
