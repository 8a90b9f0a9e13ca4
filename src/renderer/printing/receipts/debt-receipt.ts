import { websiteAddress } from '../../../settings.ts';
import { formatCentavos } from '../../data/money.ts';
import { type Html, html } from '../html.ts';
import { itemsTable } from '../items-table.ts';
import { printDocument } from '../print-document.ts';
import {
  accountMethodLabel,
  accountReceiptPage,
  momentOfPrinting,
  summaryRow,
  summaryTable,
} from './account-receipt.ts';
import { type ItemToPrint, receiptItem } from './sale-receipt-items.ts';
import { soldItemRows } from './sale-receipt-thermal.ts';

/** What a customer paid of one sale's debt. */
export interface AbatimentoReceiptData {
  /** Printed again. */
  segundaVia?: boolean;
  numeroVenda?: number | string | null;
  clienteNome?: string | null;
  /** As it is to be read; now when left out. */
  dataHora?: string | null;
  /** Code of the payment method. */
  metodo?: string | null;
  /** Without interest and fine. */
  totalVendaCentavos: number;
  valorMultaCentavos?: number | null;
  valorJurosCentavos?: number | null;
  /** What was due, when it is known. */
  totalAtualizadoCentavos?: number | null;
  valorAbatidoCentavos: number;
  valorRestanteCentavos: number;
  /** Everything received on the sale so far. */
  recebidoTotalCentavos?: number | null;
  quitado: boolean;
  /** What the customer owes on all sales. */
  totalEmAbertoTodasContasCentavos?: number | null;
  /** Of the sale. */
  itens?: readonly ItemToPrint[] | null;
}

/** True when it was printed. Callers tell the user of a failure. */
export async function printAbatimentoReceipt(payment: AbatimentoReceiptData): Promise<boolean> {
  return (await printDocument({ html: await abatimentoReceiptPage(payment) })).ok;
}

function abatimentoReceiptPage(payment: AbatimentoReceiptData): Promise<string> {
  const { segundaVia, numeroVenda, clienteNome, dataHora, metodo, itens } = payment;
  return accountReceiptPage({
    title: `Abatimento ${numeroVenda ?? ''}`,
    headings: ['COMPROVANTE DE ABATIMENTO', segundaVia === true && '*** 2ª VIA ***', `Venda #${numeroVenda || '--'}`],
    facts: [
      `DATA DO RECEBIMENTO: ${dataHora || momentOfPrinting()}`,
      `CLIENTE: ${clienteNome || 'Nao informado'}`,
      `METODO: ${accountMethodLabel(metodo)}`,
    ],
    body: [summary(payment), itens?.length ? soldItems(itens) : null],
    footer: `Venda realizada via ${websiteAddress}`,
  });
}

function summary(payment: AbatimentoReceiptData): Html {
  const { totalVendaCentavos, valorAbatidoCentavos, valorRestanteCentavos, quitado } = payment;
  const fine = payment.valorMultaCentavos ?? 0;
  const interest = payment.valorJurosCentavos ?? 0;
  const openOnAllSales = payment.totalEmAbertoTodasContasCentavos ?? 0;
  // What was due may be one instalment alone, and the other rows are the sale's.
  const due = Math.max(
    payment.totalAtualizadoCentavos || totalVendaCentavos + fine + interest,
    valorAbatidoCentavos + valorRestanteCentavos,
  );
  return summaryTable([
    summaryRow('VALOR DA VENDA', formatCentavos(totalVendaCentavos)),
    fine > 0 && summaryRow('MULTA ATRASO', formatCentavos(fine)),
    interest > 0 && summaryRow('JUROS', formatCentavos(interest)),
    summaryRow('TOTAL DEVIDO', formatCentavos(due)),
    summaryRow('TOTAL ABATIDO', formatCentavos(valorAbatidoCentavos), true),
    summaryRow('RESTANTE (ESTA VENDA)', formatCentavos(valorRestanteCentavos)),
    summaryRow('STATUS', quitado ? 'QUITADO' : 'PARCIAL'),
    openOnAllSales > 0 && html`<tr class="item-separator"><td colspan="3"></td></tr>`,
    openOnAllSales > 0 && summaryRow('TOTAL EM ABERTO (TODAS AS CONTAS)', formatCentavos(openOnAllSales)),
  ]);
}

function soldItems(itens: readonly ItemToPrint[]): Html {
  const rows = itens.map((item) => soldItemRows(receiptItem(item)));
  return html`<hr><div class="bold">ITENS DA VENDA</div>${itemsTable([44, 16, 40], rows)}`;
}
