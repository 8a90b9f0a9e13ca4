import { listarFormasPagamento } from '../../data/company/formas-pagamento.ts';
import { getStoredUser } from '../../data/session/session.ts';
import { cutsRequestedCopies, placeCopies } from '../copies.ts';
import { getCounterPrintContext, type PrintContext } from '../print-context.ts';
import { printDocument } from '../print-document.ts';
import { withFailureToast } from '../print-failure-toast.ts';
import { printInWindow } from '../print-in-browser.ts';
import type { PrintResult } from '../print-result.ts';
import { namesPrinter, resolvePrinterForDocument } from '../printer-config.ts';
import { saveHtmlAsPdf } from '../save-html-as-pdf.ts';
import { readBuyerAddress } from './buyer-address.ts';
import type { NfceReceiptData } from './nfce-receipt-data.ts';
import { a4SaleReceipt } from './sale-receipt-a4.ts';
import type { NfseReceiptData, SaleReceipt } from './sale-receipt-content.ts';
import { type CustomerToPrint, printedCustomer } from './sale-receipt-customer.ts';
import { receiptSale, type SaleToPrint } from './sale-receipt-record.ts';
import { thermalSaleReceipt } from './sale-receipt-thermal.ts';

export interface SaleReceiptOptions {
  sale: SaleToPrint | null | undefined;
  customer?: CustomerToPrint | null;
  /** Called first: closes the dialog that the receipt is printed from. */
  autoClosePreview?: () => void;
  /** Typed for this sale. */
  manualCustomerName?: string | null;
  manualCustomerCpf?: string | null;
  manualCustomerAddress?: string | null;
  /** As many as the printer is set to make when left out. */
  copies?: number;
  /** A window that is open already, to print in. */
  printWindow?: Window | null;
  cupomFiscal?: boolean;
  nfceData?: NfceReceiptData;
  nfseData?: NfseReceiptData;
  /** By the counter's paper when left out. */
  modelo?: 'a4' | 'termica';
  destino?: 'impressora' | 'pdf';
}

/** Prints the receipt of a sale, or saves it. True when that was done; a failure has been shown to the user by then. */
export async function printSaleReceipt(options: SaleReceiptOptions): Promise<boolean> {
  const { sale, destino, autoClosePreview } = options;
  if (!sale) return false;
  autoClosePreview?.();

  const failure = destino === 'pdf' ? 'Erro ao salvar PDF' : 'Erro ao imprimir';
  const { ok, canceled } = await withFailureToast(failure, () => outputReceipt(options, sale));
  return ok && !canceled;
}

export function saveSaleReceiptPdf(options: SaleReceiptOptions): Promise<boolean> {
  return printSaleReceipt({ ...options, modelo: 'a4', destino: 'pdf' });
}

async function outputReceipt(options: SaleReceiptOptions, sale: SaleToPrint): Promise<PrintResult> {
  const [formas, paper, address] = await Promise.all([
    listarFormasPagamento(),
    getCounterPrintContext(),
    options.manualCustomerAddress || readBuyerAddress(options.customer, sale),
  ]);
  const { manualCustomerName: nome, manualCustomerCpf: documento } = options;
  const { nfceData: nfce, nfseData: nfse, printWindow, destino } = options;
  const receipt: SaleReceipt = {
    sale: receiptSale(sale, formas),
    company: paper.company,
    customer: printedCustomer({ nome, documento, endereco: address }, options.customer, sale, nfce),
    title: options.cupomFiscal ? 'CUPOM FISCAL' : 'CUPOM NÃO FISCAL',
    operator: getStoredUser()?.nome ?? '---',
    nfce,
    nfse,
  };

  const isPrinted = destino !== 'pdf' && !printWindow;
  const copies = placeCopies(wantedCopies(options, paper), isPrinted && cutsRequestedCopies(paper.modo_conexao));
  const isSheet = (options.modelo ?? (paper.paperWidth === A4_WIDTH ? 'a4' : 'termica')) === 'a4';
  const page = isSheet ? a4SaleReceipt(receipt) : thermalSaleReceipt(receipt, paper, copies.inPage);
  if (destino === 'pdf') return saveHtmlAsPdf(page, `Recibo ${receipt.sale.numero}.pdf`);
  if (printWindow) return printInWindow(printWindow, page);
  if (!isSheet) return printDocument({ html: page, copies: copies.inRequest });
  const tipo = await sheetDestination(paper);
  return printDocument({
    html: page,
    // The printer of "Documentos A4" has a number of copies of its own.
    copies: tipo === 'documentos' ? options.copies : wantedCopies(options, paper),
    tipo,
    pageSizeMm: { width: 210, height: 297 },
  });
}

function wantedCopies({ copies }: SaleReceiptOptions, paper: PrintContext): number {
  return Math.max(Math.trunc(Number(copies ?? paper.copies)) || 1, 1);
}

/** A full page doesn't belong on the counter's roll when another printer is there for it. */
async function sheetDestination({ paperWidth }: PrintContext): Promise<string> {
  if (paperWidth === A4_WIDTH) return 'balcao';
  const { configItem } = await resolvePrinterForDocument(null, 'documentos');
  return configItem && namesPrinter(configItem) ? 'documentos' : 'balcao';
}

const A4_WIDTH = '210';
