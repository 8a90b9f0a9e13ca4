import '../../src/renderer/data/desktop-start-up.ts';

/** What the tests of the receipts use inside a page. */
export { printComandaReceipt } from '../../src/renderer/printing/receipts/comanda-receipt.ts';
export { buildComandaBlockHtml } from '../../src/renderer/printing/receipts/comanda-receipt-block.ts';
export { printCreditReceipt } from '../../src/renderer/printing/receipts/credit-receipt.ts';
export { printAbatimentoReceipt } from '../../src/renderer/printing/receipts/debt-receipt.ts';
export { printMultiSaleReceipt } from '../../src/renderer/printing/receipts/multi-sale-receipt.ts';
export { printSaleReceipt } from '../../src/renderer/printing/receipts/sale-receipt.ts';
export { printDeliveryOrder } from '../../src/renderer/printing/tickets/delivery-ticket-printing.ts';
export { printPreparationTicket } from '../../src/renderer/printing/tickets/preparation-ticket-printing.ts';
