import { websiteAddress } from '../../../settings.ts';
import { formatCentavos, formatDecimal2 } from '../../data/money.ts';
import { companyHeader } from '../company-header.ts';
import { repeatInPage } from '../copies.ts';
import { type Content, type Html, html } from '../html.ts';
import { renderComponentsHtml } from '../item-components.ts';
import { itemNoteRow, itemRow, itemsTable } from '../items-table.ts';
import type { PrintContext } from '../print-context.ts';
import { receiptFontSize, receiptPage } from '../receipt-page.ts';
import { valueTable } from '../value-table.ts';
import { nfceBlock, nfceLookupLines } from './nfce-block.ts';
import { FAREWELL, type SaleReceipt, undoneWords } from './sale-receipt-content.ts';
import { customerLines } from './sale-receipt-customer.ts';
import type { ReceiptItem } from './sale-receipt-items.ts';
import { buildPaymentSummaryRows } from './sale-receipt-payments.ts';
import type { ReceiptSale } from './sale-receipt-record.ts';

/** The receipt on roll paper, all its copies in one page. */
export function thermalSaleReceipt(receipt: SaleReceipt, paper: PrintContext, copies: number): string {
  return receiptPage({
    title: `Recibo ${receipt.sale.numero}`,
    paper,
    fontSize: receiptFontSize(paper.paperWidth),
    styles: saleReceiptStyles,
    body: html`<main class="receipt-root">${repeatInPage(saleCopy(receipt), copies)}</main>`,
  });
}

/** What was sold, in a table that the printers' text knows by its columns. */
export function saleItemsTable({ itens, totalCentavos }: ReceiptSale): Html {
  const rows =
    itens.length > 0 ? itens.map(soldItemRows) : [itemRow('VENDA AVULSA', '1\u00a0un', amount(totalCentavos))];
  return itemsTable([41, 17, 42], rows);
}

export function soldItemRows({ descricao, quantidade, totalCentavos, componentes, observacao }: ReceiptItem): Html {
  const addOns = renderComponentsHtml(componentes);
  return html`
    ${itemRow(descricao, quantidade, amount(totalCentavos))}
    ${String(addOns) && itemNoteRow(addOns)}
    ${observacao && itemNoteRow(html`<div class="note">[ ${observacao} ]</div>`)}`;
}

/** How the sale was paid, and what it comes to. */
export function saleTotalsTable(sale: ReceiptSale): Html {
  const { subtotalCentavos, couvertCentavos, taxaServicoCentavos, descontoCentavos } = sale;
  const { status, totalCentavos, multaCentavos, jurosCentavos, recebidoCentavos, trocoCentavos } = sale;
  // Of a debt, a part may have been paid.
  const owesOther = multaCentavos > 0 || jurosCentavos > 0 || sale.totalDevidoCentavos !== totalCentavos;
  const bold = (label: string, centavos: number) => ({ label, value: formatCentavos(centavos), mark: 'bold' }) as const;
  return valueTable([
    ...buildPaymentSummaryRows(sale.pagamentos),
    status !== '' && { label: 'STATUS', value: status.replace('_', ' ').toUpperCase(), mark: 'bold' },
    subtotalCentavos !== null && bold('SUBTOTAL', subtotalCentavos),
    couvertCentavos > 0 && bold('COUVERT', couvertCentavos),
    taxaServicoCentavos > 0 && bold('TAXA DE SERVIÇO', taxaServicoCentavos),
    descontoCentavos > 0 && { label: 'DESCONTO', value: `- ${formatCentavos(descontoCentavos)}`, mark: 'bold' },
    { ...bold('VALOR DA VENDA', totalCentavos), mark: owesOther ? 'bold' : 'total' },
    multaCentavos > 0 && bold('MULTA ATRASO', multaCentavos),
    jurosCentavos > 0 && bold('JUROS', jurosCentavos),
    owesOther && { ...bold('TOTAL DEVIDO', sale.totalDevidoCentavos), mark: 'total' },
    recebidoCentavos > 0 && bold('VALOR RECEBIDO', recebidoCentavos),
    trocoCentavos > 0 && bold('TROCO', trocoCentavos),
  ]);
}

export const saleReceiptStyles = `
  .customer { margin-top: 4px; }
  .note { font-size: 0.88em; font-style: italic; text-align: center; }
  footer { margin-top: 10px; }
  .signature { margin-top: 12mm; overflow: hidden; white-space: nowrap; }
`;

function saleCopy({ sale, company, customer, title, operator, nfce, nfse }: SaleReceipt): Html {
  return html`<section class="receipt-copy">
    ${companyHeader(company, customerLines(customer))}
    <hr>
    <div class="bold">${title}${sale.origem && ` — ${sale.origem}`}</div>
    <div>VENDA #${sale.numero}</div>
    <div>DATA DA VENDA: ${sale.data}</div>
    ${saleItemsTable(sale)}
    <hr>
    ${saleTotalsTable(sale)}
    <div>OPERADOR: ${operator}</div>
    ${nfce?.chave && html`<hr>${nfceBlock(nfce, { qrCodeWidth: 120, lookup: nfceLookupLines(nfce) })}`}
    ${
      nfse?.chave &&
      html`<hr>
        <div class="center small"><b>NFS-e - NOTA FISCAL DE SERVIÇO ELETRÔNICA</b></div>
        ${nfse.numero && html`<div class="center small">Número: ${nfse.numero}</div>`}
        <div class="center small">${nfse.chave}</div>`
    }
    <footer>
      ${centred(undoneWords(sale) || '*** VENDA FINALIZADA ***', ...FAREWELL, `Venda realizada via ${websiteAddress}`)}
    </footer>
    ${sale.pagamentos.some(({ metodo }) => metodo === 'prazo') && html`<div class="signature">${centred('_'.repeat(30), 'Assinatura')}</div>`}
  </section>`;
}

function centred(...lines: Content[]): Html {
  return html`<div class="center">${lines.map((line) => html`<div>${line}</div>`)}</div>`;
}

function amount(centavos: number): string {
  return formatDecimal2(centavos / 100);
}
