import { type Html, html } from '../html.ts';
import type { PrintContext } from '../print-context.ts';
import { receiptFontSize } from '../receipt-page.ts';
import { comandaItemsTable } from './comanda-receipt-items.ts';
import type { ComandaReceiptData } from './comanda-receipt-record.ts';
import { comandaFactsTable, comandaTotalsTable } from './comanda-receipt-rows.ts';
import { nfceBlock } from './nfce-block.ts';

/** A closed comanda on a receipt of several sales; `position` is its place among the receipt's `count` blocks. */
export function buildComandaBlockHtml(
  comanda: ComandaReceiptData,
  { paperWidth }: Pick<PrintContext, 'paperWidth'>,
  position: number,
  count: number,
): Html {
  const { numero, mesa_numero, mesaLabel, nfceData, status } = comanda;
  const isLast = position === count - 1;
  const table = mesa_numero ? ` - ${mesaLabel || 'MESA'} ${mesa_numero}` : '';
  return html`<section class="comanda-block">
    <div class="small"><b>COMANDA #${numero}</b>${table}${nfceData?.chave && ' - CUPOM FISCAL'}</div>
    <div style="font-size: ${receiptFontSize(paperWidth)}px">
      ${comandaFactsTable({ ...comanda, mesa_numero: null, status: status === 'fechada' ? null : status })}
    </div>
    ${comandaItemsTable(comanda.itens, [41, 17, 42])}
    ${comandaTotalsTable(comanda)}
    ${nfceData?.chave && nfceBlock(nfceData, { title: 'NFC-e', qrCodeWidth: 100 })}
    ${!isLast && html`<hr>`}
  </section>`;
}
