import { type Content, type Html, html } from './html.ts';

export interface ValueRow {
  label: Content;
  /** A row without one spans the table. */
  value?: Content;
  /** Bold also on printers that print text alone; a total is larger, too. */
  mark?: 'bold' | 'total';
}

/** Labels at the left and their values at the right. Rows that don't apply may stand in the list as false. */
export function valueTable(rows: readonly (ValueRow | false)[]): Html {
  return html`<table class="value-table">${rows.map((row) => row && valueRow(row))}</table>`;
}

function valueRow({ label, value, mark }: ValueRow): Html {
  const cells = value === undefined ? html`<td colspan="2">${label}</td>` : html`<td>${label}</td><td>${value}</td>`;
  return html`<tr class="${mark}">${cells}</tr>`;
}
