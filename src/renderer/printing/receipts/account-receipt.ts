import { getStoredUser } from '../../data/session/session.ts';
import { companyHeader } from '../company-header.ts';
import { type Content, type Html, html } from '../html.ts';
import { getCounterPrintContext, receiptCompany } from '../print-context.ts';
import { receiptFontSize, receiptPage } from '../receipt-page.ts';

interface AccountReceipt {
  /** Of the document. */
  title: string;
  /** Centred at the top. */
  headings: readonly (string | false)[];
  /** Each on a line of its own. */
  facts: readonly string[];
  /** Figures, and what stands under them. */
  body: Content;
  footer: string;
}

/** The counter's receipt for money that moved on a customer's account. */
export async function accountReceiptPage({ title, headings, facts, body, footer }: AccountReceipt): Promise<string> {
  const paper = await getCounterPrintContext(receiptCompany().catch(() => ({})));
  const fontSize = receiptFontSize(paper.paperWidth);
  return receiptPage({
    title,
    paper,
    fontSize,
    styles,
    body: html`<main class="receipt-root">
      ${companyHeader(paper.company)}
      <hr>
      <div class="center">${headings.map((heading) => heading && html`<div class="bold">${heading}</div>`)}</div>
      <div class="facts">${facts.map((fact) => html`<div>${fact}</div>`)}</div>
      ${body}
      <hr>
      <div>OPERADOR: ${getStoredUser()?.nome ?? '---'}</div>
      <div class="center footer">${footer}</div>
    </main>`,
  });
}

/** Labels, colons and amounts in columns. */
export function summaryTable(rows: readonly Content[]): Html {
  return html`<table class="summary">${rows}</table>`;
}

export function summaryRow(label: string, value: string, isTotal = false): Html {
  return html`<tr class="${isTotal && 'total'}"><td>${label}</td><td>:</td><td>${value}</td></tr>`;
}

/** "Cartao Credito" for the codes cartao_credito and cartao-credito. */
export function accountMethodLabel(metodo: string | null | undefined): string {
  const words = (metodo ?? '').replace(/[_-]/g, ' ').trim();
  return words.replace(/(^|\s)\S/g, (initial) => initial.toUpperCase()) || 'Nao informado';
}

/** 21/12/2026, 14:05:30 */
export function momentOfPrinting(): string {
  return new Date().toLocaleString('pt-BR');
}

const styles = `
  .facts { margin: 6px 0; font-size: 0.93em; }
  .summary td { padding: 2px 0; }
  .summary td:nth-child(1) { width: 58%; }
  .summary td:nth-child(2) { width: 4%; text-align: center; }
  .summary td:nth-child(3) { width: 38%; text-align: right; white-space: nowrap; font-variant-numeric: tabular-nums; }
  .summary .total { font-size: 1.2em; }
  .note { font-style: italic; text-align: center; }
  .footer { margin-top: 12px; }
`;
