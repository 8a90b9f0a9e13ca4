import '../src/renderer/data/start-up.ts';

/** What the tests of the receipts use inside a page. */
export { printComandaReceipt } from '../src/renderer/printing/comanda-receipt.ts';
export { buildComandaBlockHtml } from '../src/renderer/printing/comanda-receipt-block.ts';
export { printCreditReceipt } from '../src/renderer/printing/credit-receipt.ts';
export { printAbatimentoReceipt } from '../src/renderer/printing/debt-receipt.ts';
export { printMultiSaleReceipt } from '../src/renderer/printing/multi-sale-receipt.ts';
export { printSaleReceipt } from '../src/renderer/printing/sale-receipt.ts';
