import { websiteAddress } from '../../../settings.ts';
import { companyHeader } from '../company-header.ts';
import { cutsRequestedCopies, placeCopies, repeatInPage } from '../copies.ts';
import { type Html, html } from '../html.ts';
import { getComandaPrintContext, type PrintContext } from '../print-context.ts';
import { printDocument } from '../print-document.ts';
import { withFailureToast } from '../print-failure-toast.ts';
import { receiptFontSize, receiptPage } from '../receipt-page.ts';
import { saveHtmlAsPdf } from '../save-html-as-pdf.ts';
import { comandaItemStyles, comandaItemsTable } from './comanda-receipt-items.ts';
import type { ComandaReceiptData } from './comanda-receipt-record.ts';
import { comandaFactsTable, comandaTotalsTable } from './comanda-receipt-rows.ts';
import { nfceBlock } from './nfce-block.ts';

interface ComandaReceiptOptions {
  /** The print destination. */
  tipo?: string;
  destino?: 'impressora' | 'pdf';
  /** Proposed for the PDF file. */
  nomeArquivo?: string;
}

/** Prints the receipt of a comanda, or saves it. False when that failed; the user has been told by then. */
export async function printComandaReceipt(
  comanda: ComandaReceiptData | null | undefined,
  { tipo = 'comanda', destino, nomeArquivo }: ComandaReceiptOptions = {},
): Promise<boolean> {
  if (!comanda) return false;
  const { ok, canceled } = await withFailureToast('Erro ao imprimir', async () => {
    const context = await getComandaPrintContext(tipo);
    const isPdf = destino === 'pdf';
    const copies = placeCopies(context.copies, !isPdf && cutsRequestedCopies(context.modo_conexao));
    const page = buildComandaReceiptHtml(comanda, context, copies.inPage);
    if (!isPdf) return printDocument({ html: page, tipo, copies: copies.inRequest });
    return saveHtmlAsPdf(page, nomeArquivo || `recibo-comanda-${comanda.numero || 'sem-numero'}.pdf`);
  });
  return ok && !canceled;
}

export function buildComandaReceiptHtml(comanda: ComandaReceiptData, context: PrintContext, copies = 1): string {
  return receiptPage({
    title: `Comanda ${comanda.numero ?? ''}`,
    paper: context,
    fontSize: receiptFontSize(context.paperWidth),
    styles: comandaItemStyles,
    body: repeatInPage(comandaCopy(comanda, context), copies),
  });
}

function comandaCopy(comanda: ComandaReceiptData, { company }: PrintContext): Html {
  const { numero, itens, nfceData } = comanda;
  return html`<main class="receipt-root">
    ${companyHeader(company)}
    <hr>
    <div class="center title">COMANDA #${numero}</div>
    ${comandaFactsTable(comanda)}
    <hr>
    ${comandaItemsTable(itens, [52, 16, 32])}
    <hr>
    ${comandaTotalsTable(comanda)}
    ${nfceData?.chave && html`<hr>${nfceBlock(nfceData, { qrCodeWidth: 120 })}`}
    <hr>
    <div class="center">Venda realizada via ${websiteAddress}</div>
  </main>`;
}
