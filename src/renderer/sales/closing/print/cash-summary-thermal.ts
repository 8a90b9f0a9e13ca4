/*
 * Turns a shift's summary into the HTML of a receipt for a paper roll. `cashSummaryContent`
 * supplies the title, period, figures, methods and products; these become label and value rows,
 * and `section` puts a heading over each group. The balance, the cash on hand, the deposits note
 * and the remark are read from the summary itself. Nothing is fetched here: the caller brings the
 * paper, the operator and the time.
 */
import { formatCurrency } from '../../../data/money.ts';
import { companyHeader } from '../../../printing/company-header.ts';
import { type Html, html } from '../../../printing/html.ts';
import type { PrintContext } from '../../../printing/print-context.ts';
import { receiptFontSize, receiptPage } from '../../../printing/receipt-page.ts';
import { type ValueRow, valueTable } from '../../../printing/value-table.ts';
import { CASH_NAME, depositsNote } from '../shift-summary.ts';
import {
  cashSummaryContent,
  type Figure,
  type Issue,
  type ResumoCaixaImpressao,
  soldQuantityText,
} from './cash-summary-record.ts';

/** A shift's summary on the counter's roll. */
export function thermalCashSummary(summary: ResumoCaixaImpressao, paper: PrintContext, issue: Issue): string {
  const { isOpen, title, period, figures, methods, products } = cashSummaryContent(summary);
  const methodRows = methods.flatMap(({ nome, total, quantidade }) => entry(nome, total, `${quantidade} venda(s)`));
  const productRows = products.flatMap(({ nome, total, codigoBarras, quantidade }) =>
    entry(nome, total, `${codigoBarras || 'sem cod. barras'} · Qtd: ${soldQuantityText(quantidade)}`),
  );
  // The cash on hand is compared with undefined, so a drawer holding 0 still prints its row, while
  // an empty remark takes its heading and rule away with it.
  return receiptPage({
    title: 'Fechamento de Caixa',
    paper,
    fontSize: receiptFontSize(paper.paperWidth),
    styles,
    body: html`<main class="receipt-root">
      ${companyHeader(paper.company)}
      <hr>
      <div class="center bold">${title}</div>
      <hr>
      <div>OPERADOR: ${issue.operator}</div>
      <div>EMITIDO EM: ${issue.time}</div>
      ${period && html`<div>PERIODO: ${period.join(' ate ')}</div>`}
      ${section('RESUMO FINANCEIRO', figures.map(figureRow))}
      ${section('FORMAS DE PAGAMENTO', methodRows)}
      ${section('PRODUTOS VENDIDOS', productRows)}
      <hr class="before-box">
      <div class="center balance">
        <div class="bold">SALDO EM CAIXA</div>
        <div class="bold amount">${formatCurrency(summary.saldoEmCaixa)}</div>
      </div>
      ${summary.dinheiroEmEspecie !== undefined && valueTable([figureRow({ label: CASH_NAME, reais: summary.dinheiroEmEspecie })])}
      ${depositsNote(summary) && html`<div>${withoutAccents(depositsNote(summary))}</div>`}
      ${summary.observacao && html`<hr><div class="bold">OBSERVACOES:</div>${noteLines(summary.observacao)}`}
      <hr>
      <div class="center">*** CAIXA ${isOpen ? 'ABERTO' : 'FECHADO'} ***</div>
    </main>`,
  });
}

/**
 * Gives false without rows, so that no heading stands over an empty table.
 */
function section(title: string, rows: readonly ValueRow[]): Html | false {
  return rows.length > 0 && html`<hr><div class="bold">${title}</div>${valueTable(rows)}`;
}

/**
 * With the sign '-', `reais` is expected without a minus of its own: 50 prints as a minus before
 * the formatted 50.
 */
function figureRow({ label, reais, sign }: Figure): ValueRow {
  return { label: withoutAccents(label), value: `${sign === '-' ? '-' : ''}${formatCurrency(reais)}` };
}

/** The roll's own words carry none. */
function withoutAccents(text: string | null): string {
  // NFD splits "é" into a plain e and a combining mark, which is then removed: "espécie" becomes
  // "especie". Null gives an empty string.
  return (text ?? '').normalize('NFD').replace(/\p{M}/gu, '');
}

/**
 * The second row has no value; the negative margin of `.detail` draws it up to the name above.
 */
function entry(name: string, reais: number, detail: string): ValueRow[] {
  return [{ label: name, value: formatCurrency(reais) }, { label: html`<div class="detail">${detail}</div>` }];
}

/**
 * HTML would fold line breaks into spaces, so each line gets a block of its own.
 */
function noteLines(note: string): Html[] {
  return note.split('\n').map((line) => html`<div>${line}</div>`);
}

// A printer of text alone draws no box around the balance, so it gets a rule that the others don't show.
const styles = `
  .before-box { margin: 0; border: 0; }
  td { padding: 2px 1px; }
  .detail { margin-top: -4px; font-size: 9px; }
  .balance { margin-top: 8px; padding: 6px; border: 2px solid #000; break-inside: avoid; }
  .amount { font-size: 16px; }
`;
