/*
 * Turns a registered commission payment into its figures, its printable page and its spreadsheet
 * text. `receiptFigures` adds up the lines in centavos and derives the fee, and both writers call
 * it, so page and spreadsheet show the same deduction. The type of a line decides its label and
 * its sign through `isAdvance`. Amounts enter in reais, apart from the sale value, which is
 * already in centavos and is divided before it is written.
 */
import { formatDateTimeSecondsBr } from '../../data/dates.ts';
import { formatDecimal2, toCentavos } from '../../data/money.ts';
import { html } from '../../printing/html.ts';
import { printablePage } from '../../printing/printable-page.ts';
import type { DetalhePagamentoComissao } from '../comissao-record.ts';
import { formatMomentDay } from '../payment-dates.ts';
import { csvText, recordText } from './csv-file.ts';

/** A registered payment as it stands on the receipt. */
export interface CommissionReceipt {
  nome: string;
  rows: readonly DetalhePagamentoComissao[];
  /** In reais. */
  totalPago: number;
  /** Already written dd/mm/yyyy. */
  dataReferencia: string;
}

/** In centavos. What the lines come to beyond the amount paid was the fee that the member bears. */
export function receiptFigures({ rows, totalPago }: Pick<CommissionReceipt, 'rows' | 'totalPago'>) {
  // Comparing whole centavos avoids the rounding remainders of decimal reais, which could
  // otherwise show up as a tiny fee.
  const paid = toCentavos(totalPago);
  // Without lines the sum would be 0 although money was paid, so the amount paid stands in for it
  // and no fee is derived.
  if (rows.length === 0) return { linhas: paid, taxa: 0 };
  // Advances count against the sum, so their `valor_pago` is expected as a positive amount. A
  // service of 100.00 and an advance of 30.00 give 10000 - 3000 = 7000.
  const linhas = rows.reduce((sum, row) => sum + (isAdvance(row) ? -1 : 1) * toCentavos(row.valor_pago), 0);
  // With 68.00 paid on lines of 7000 the fee is 7000 - 6800 = 200. If more was paid than the lines
  // come to, the difference is negative and the fee is held at 0.
  return { linhas, taxa: Math.max(0, linhas - paid) };
}

/**
 * The one test for a deduction: sign, colour and sum depend on it, so another deducting type has
 * to be added here.
 */
export function isAdvance({ tipo_item }: DetalhePagamentoComissao): boolean {
  return tipo_item === 'vale';
}

/**
 * Types outside the three known ones read "Item" instead of leaving the cell blank.
 */
export function commissionItemTypeLabel({ tipo_item }: DetalhePagamentoComissao): string {
  const labels: Record<string, string> = { servico: 'Serviço', produto: 'Produto', vale: 'Vale' };
  return labels[tipo_item] ?? 'Item';
}

/**
 * The sign goes before the currency mark: an advance of 30 reads "- R$ 30.00", a service of the
 * same amount "R$ 30.00".
 */
export function commissionAmountText(row: DetalhePagamentoComissao): string {
  return `${isAdvance(row) ? '- ' : ''}R$ ${plainAmount(row.valor_pago)}`;
}

/**
 * `now` feeds just the "Gerado em" line of the footer; passing it in makes the output repeatable.
 * The fee row spans six columns and puts its amount in the seventh, so the `colspan` must follow
 * any change to the header. A line without a sale value is written as zero.
 */
export function buildCommissionReceiptHtml(receipt: CommissionReceipt, now = new Date()): string {
  const { nome, rows, totalPago, dataReferencia } = receipt;
  const title = `Comprovante de Comissão - ${nome}`;
  const { taxa } = receiptFigures(receipt);
  return printablePage({
    title,
    styles,
    body: html`
      <h1>${title}</h1>
      <p class="total">Total pago: R$ ${formatDecimal2(totalPago)}</p>
      <p>Data de referência: ${dataReferencia}</p>
      <table>
        <thead>
          <tr>
            <th>Tipo</th><th>Item</th><th>Cliente</th><th>Data</th>
            <th>Forma de Pagamento</th><th>Valor Venda</th><th>Comissão/Desconto</th>
          </tr>
        </thead>
        <tbody>
          ${rows.map(
            (row) => html`<tr>
              <td>${commissionItemTypeLabel(row)}</td>
              <td class="text">${row.item_nome}</td>
              <td class="text">${row.cliente_nome}</td>
              <td>${formatMomentDay(row.criado_em)}</td>
              <td>${row.forma_pagamento || '-'}</td>
              <td class="amount">R$ ${formatDecimal2((row.total_item_centavos ?? 0) / 100)}</td>
              <td class="amount"><b>${commissionAmountText(row)}</b></td>
            </tr>`,
          )}
          ${
            taxa > 0 &&
            html`<tr>
              <td colspan="6" class="fee">(-) Repasse de taxa</td>
              <td class="fee-amount">- R$ ${formatDecimal2(taxa / 100)}</td>
            </tr>`
          }
        </tbody>
      </table>
      <footer>Gerado em ${formatDateTimeSecondsBr(now).replace(' ', ', ')} - Tolvarin</footer>`,
  });
}

/**
 * The amounts are bare numbers with a point, since the column titles already name the currency.
 * That is why the advance's sign is put in front here again instead of calling
 * `commissionAmountText`, which includes "R$".
 */
export function commissionReceiptCsv(receipt: CommissionReceipt): string {
  const { nome, rows, totalPago } = receipt;
  const { taxa } = receiptFigures(receipt);
  const total = formatDecimal2(totalPago);
  // Names and forms of payment from records pass through `recordText`. The missing form of payment
  // is handled before that call, because `recordText` would turn the plain dash into one with an
  // apostrophe in front. Five empty cells push the fee label to the sixth column and its amount
  // under the commissions. The amount paid closes the sheet, as the lines above it may add up to
  // more.
  return csvText([
    [`Comprovante de Comissão - ${nome}`],
    [`Total pago: R$ ${total}`],
    [],
    ['Tipo', 'Item', 'Cliente', 'Data', 'Forma de Pagamento', 'Valor Venda (R$)', 'Comissão/Desconto (R$)'],
    ...rows.map((row) => [
      commissionItemTypeLabel(row),
      recordText(row.item_nome),
      recordText(row.cliente_nome),
      formatMomentDay(row.criado_em),
      row.forma_pagamento ? recordText(row.forma_pagamento) : '-',
      plainAmount((row.total_item_centavos ?? 0) / 100),
      `${isAdvance(row) ? '- ' : ''}${plainAmount(row.valor_pago)}`,
    ]),
    ...(taxa > 0 ? [['', '', '', '', '', '(-) Repasse de taxa', `- ${plainAmount(taxa / 100)}`]] : []),
    [`Total líquido: R$ ${total}`],
  ]);
}

/** With a decimal point: 12.50. */
const plainAmount = (reais: number) => (toCentavos(reais) / 100).toFixed(2);

const styles = `
  @page { size: A4; margin: 12mm; }
  body { margin: 24px; color: #111; background: #fff; font: 12px/1.4 Arial, Helvetica, sans-serif; }
  h1 { margin: 0 0 4px; font-size: 20px; }
  p { margin: 0 0 4px; }
  .total { color: #15803d; font-size: 15px; font-weight: bold; }
  table { width: 100%; margin-top: 12px; border-collapse: collapse; }
  tr { break-inside: avoid; }
  th, td { padding: 5px 8px; border: 1px solid #bbb; text-align: left; }
  .text { overflow-wrap: anywhere; }
  th { background: #e5e7eb; }
  tbody tr:nth-child(even) { background: #f6f7f9; }
  .amount { text-align: right; white-space: nowrap; }
  .fee, .fee-amount { text-align: right; font-weight: bold; white-space: nowrap; }
  .fee { color: #c2410c; }
  .fee-amount { color: #b91c1c; }
  footer { margin-top: 14px; color: #777; font-size: 10px; }
  @media print {
    body { margin: 0; font-size: 10px; }
    th, td { padding: 3px 5px; }
    * { print-color-adjust: exact; }
  }
`;
