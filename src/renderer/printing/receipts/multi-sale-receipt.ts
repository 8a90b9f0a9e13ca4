import { isUndone } from '../../data/caixa/sale-money.ts';
import { listarFormasPagamento } from '../../data/company/formas-pagamento.ts';
import { formatCpfCnpj } from '../../data/cpf-and-phone.ts';
import { formatCentavos, toCentavos } from '../../data/money.ts';
import { getStoredUser } from '../../data/session/session.ts';
import { companyHeader } from '../company-header.ts';
import { type Html, html } from '../html.ts';
import { getCounterPrintContext } from '../print-context.ts';
import { printDocument } from '../print-document.ts';
import { withFailureToast } from '../print-failure-toast.ts';
import { receiptFontSize, receiptPage } from '../receipt-page.ts';
import { readBuyerAddress } from './buyer-address.ts';
import { comandaItemStyles } from './comanda-receipt-items.ts';
import { nfceBlock } from './nfce-block.ts';
import type { NfceReceiptData } from './nfce-receipt-data.ts';
import { type CustomerToPrint, customerLines, documentLabel, printedCustomer } from './sale-receipt-customer.ts';
import { type ReceiptSale, receiptSale, type SaleToPrint } from './sale-receipt-record.ts';
import { saleItemsTable, saleReceiptStyles, saleTotalsTable } from './sale-receipt-thermal.ts';

/** Something else that the receipt sums up, such as a comanda. */
export interface ExtraReceiptBlock {
  html: Html;
  totalReais: number;
  /** Cancelled or refunded: it is printed, and counts neither in the total nor in the number of sales. */
  isUndone?: boolean;
}

/**
 * Prints several sales on one receipt, each with the NFC-e at its place in the list. True when that was done; a failure has
 * been shown to the user by then.
 */
export async function printMultiSaleReceipt(
  sales: readonly SaleToPrint[],
  customer?: CustomerToPrint | null,
  nfceData: readonly (NfceReceiptData | null | undefined)[] = [],
  extraBlocks: readonly ExtraReceiptBlock[] = [],
): Promise<boolean> {
  if (sales.length + extraBlocks.length === 0) return false;
  const { ok } = await withFailureToast('Erro ao imprimir', async () => {
    const [formas, paper, endereco] = await Promise.all([
      listarFormasPagamento(),
      getCounterPrintContext(),
      customer ? readBuyerAddress(customer, undefined) : '',
    ]);
    const receiptSales = sales.map((sale) => receiptSale(sale, formas));
    const separator = html`<div class="center separator">${separatorFor(paper.paperWidth)}</div>`;
    const blocks = [
      ...receiptSales.map((sale, index) => saleBlock(sale, nfceData[index])),
      ...extraBlocks.map((block) => block.html),
    ];
    const standing = [
      ...receiptSales.filter(({ status }) => !isUndone(status)).map(({ totalDevidoCentavos }) => totalDevidoCentavos),
      ...extraBlocks.filter((block) => !block.isUndone).map(({ totalReais }) => toCentavos(totalReais)),
    ];
    const totalCentavos = standing.reduce((sum, centavos) => sum + centavos, 0);
    const page = receiptPage({
      title: 'Recibos Multiplos',
      paper,
      fontSize: receiptFontSize(paper.paperWidth),
      styles: saleReceiptStyles + comandaItemStyles + styles,
      body: html`<main class="receipt-root">
        ${companyHeader(paper.company, customerLines(customerOf(sales, customer, extraBlocks, endereco)))}
        <hr>
        ${blocks.map((block, index) => [block, index < sales.length && index < blocks.length - 1 && separator])}
        <hr>
        <div class="center total-box">
          <div class="total">TOTAL GERAL: ${formatCentavos(totalCentavos)}</div>
          <div>${standing.length} ${standing.length === 1 ? 'venda selecionada' : 'vendas selecionadas'}</div>
        </div>
      </main>`,
    });
    return printDocument({ html: page });
  });
  return ok;
}

/** Without a registered customer, the consumer whom every block names: one buyer doesn't stand above the sales of others. */
function customerOf(
  sales: readonly SaleToPrint[],
  customer: CustomerToPrint | null | undefined,
  extraBlocks: readonly ExtraReceiptBlock[],
  endereco: string,
) {
  const [first, ...others] = sales.map(({ nomeConsumidor, cpfConsumidor, enderecoConsumidor }) => ({
    nomeConsumidor,
    cpfConsumidor,
    enderecoConsumidor,
  }));
  const isOneBuyer =
    extraBlocks.length === 0 &&
    others.every((one) => one.nomeConsumidor === first?.nomeConsumidor && one.cpfConsumidor === first?.cpfConsumidor);
  return printedCustomer({ endereco }, customer, customer || isOneBuyer ? first : undefined);
}

function saleBlock(sale: ReceiptSale, nfce: NfceReceiptData | null | undefined): Html {
  const title = nfce?.chave ? 'CUPOM FISCAL' : 'CUPOM NÃO FISCAL';
  const document = nfce?.cpfConsumidor;
  return html`<section>
    <div class="center bold block-title">VENDA #${sale.numero} - ${title}${sale.origem && ` — ${sale.origem}`}</div>
    <div class="small">DATA DA VENDA: ${sale.data}</div>
    ${saleItemsTable(sale)}
    ${saleTotalsTable(sale)}
    <div class="small">
      <div>OPERADOR: ${getStoredUser()?.nome ?? '---'}</div>
      ${nfce?.nomeConsumidor && html`<div>CLIENTE: ${nfce.nomeConsumidor}</div>`}
      ${document && html`<div>${documentLabel(document)}: ${formatCpfCnpj(document)}</div>`}
    </div>
    ${nfce?.chave && nfceBlock(nfce, { title: 'NFC-e', qrCodeWidth: 100 })}
  </section>`;
}

/** Twenty hyphens, as far as they fit on the line of a printer that prints text alone. */
function separatorFor(paperWidth: string): string {
  return Array(paperWidth === '58' ? 16 : 20)
    .fill('-')
    .join(' ');
}

const styles = `
  .block-title { margin-bottom: 3px; padding: 2px; border: 1px solid #000; font-size: 10px; }
  .separator { margin: 8px 0; white-space: nowrap; }
  section > .value-table { margin-top: 6px; }
  .total-box { margin-top: 10px; padding: 6px; border: 2px solid #000; break-inside: avoid; break-before: avoid; }
  .total-box .total { font-size: 14px; }
`;
