/*
 * Prints the sales summary of a day as a receipt. The way out is chosen first: with silent
 * printing the page goes to printDocument, otherwise into a browser window opened at the click.
 * Only then is the page built, for the paper that the counter's print context reports. Failures
 * pass through withFailureToast under one title.
 */
import { formatDateTimeSecondsBr } from '../../data/dates.ts';
import { formatCentavos } from '../../data/money.ts';
import { html } from '../../printing/html.ts';
import { getCounterPrintContext } from '../../printing/print-context.ts';
import { printDocument } from '../../printing/print-document.ts';
import { withFailureToast } from '../../printing/print-failure-toast.ts';
import { printInWindow } from '../../printing/print-in-browser.ts';
import { receiptFontSize, receiptPage } from '../../printing/receipt-page.ts';
import { hasSilentPrinting } from '../../printing/silent-printing.ts';
import { valueTable } from '../../printing/value-table.ts';
import type { SalesGroup } from './sales-groups.ts';

interface DaySalesSummary {
  /** 10/03/2026, or that it covers all days. */
  dayText: string;
  /**
   * The amounts are whole centavos until formatCentavos writes them into the page.
   */
  totalCentavos: number;
  /** Appointments billed. */
  count: number;
  payments: readonly SalesGroup[];
}

/** On the counter's printer, or through a window of the browser. */
export function printDaySales(summary: DaySalesSummary): Promise<unknown> {
  // A window that is opened after a wait is blocked.
  const page = hasSilentPrinting() ? null : window.open('', '_blank', 'width=420,height=600');
  return withFailureToast('Erro ao imprimir', async () => {
    // window.open gives null when the browser refuses the window. There is then nowhere to print,
    // and the result says so without an error being thrown.
    if (!page && !hasSilentPrinting()) return { ok: false, source: 'browser-window', error: null, printerName: null };
    try {
      const document = await daySalesPage(summary);
      // A window exists only without silent printing, so its presence alone picks the way.
      return page ? printInWindow(page, document) : await printDocument({ html: document, tipo: 'balcao' });
    } catch (error) {
      // The window was opened empty, before the page was built; without this a failed build would
      // leave it standing blank.
      page?.close();
      throw error;
    }
  });
}

/**
 * Each way of payment takes two rows, its name with the amount and below it the number of
 * payments. The time at the foot is cut to 16 characters, the length of dd/mm/yyyy hh:mm, which
 * drops the seconds.
 */
async function daySalesPage({ dayText, totalCentavos, count, payments }: DaySalesSummary): Promise<string> {
  const paper = await getCounterPrintContext();
  return receiptPage({
    title: 'Vendas do Dia',
    paper,
    fontSize: receiptFontSize(paper.paperWidth),
    body: html`<main class="receipt-root">
      <div class="center title">Vendas do Dia</div>
      <div class="center">${dayText}</div>
      <div class="center total">${formatCentavos(totalCentavos)}</div>
      <div class="center">${count} venda(s) concluída(s)</div>
      <hr>
      <div class="bold">Por forma de pagamento</div>
      ${valueTable(
        payments.flatMap(({ nome, quantidade, totalCentavos: centavos }) => [
          { label: nome, value: formatCentavos(centavos) },
          { label: html`<div class="small">${quantidade} pagamento(s)</div>` },
        ]),
      )}
      <hr>
      <div class="center small">Tolvarin · ${formatDateTimeSecondsBr(new Date()).slice(0, 'dd/mm/yyyy hh:mm'.length)}</div>
    </main>`,
  });
}
