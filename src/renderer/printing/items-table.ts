import { type Content, type Html, html } from './html.ts';

/**
 * What was sold, in the three columns that printers of the network know. `widths` are the columns' shares in percent,
 * each of `items` the rows of one item.
 */
export function itemsTable(widths: readonly [number, number, number], items: readonly Html[]): Html {
  const separator = html`<tr class="item-separator"><td colspan="3"></td></tr>`;
  return html`<table class="items-table">
    <colgroup>${widths.map((width) => html`<col style="width: ${width}%">`)}</colgroup>
    <thead><tr class="bold"><th>ITEM</th><th class="quantity">QTD</th><th class="value">VALOR</th></tr></thead>
    <tbody>${items.map((item, index) => [index > 0 && separator, item])}</tbody>
  </table>`;
}

export function itemRow(description: Content, quantity: Content, value: Content): Html {
  return html`<tr><td>${description}</td><td class="quantity">${quantity}</td><td class="value">${value}</td></tr>`;
}

/** A line of its own under an item. Printers of the network leave it out. */
export function itemNoteRow(note: Content): Html {
  return html`<tr><td colspan="3">${note}</td></tr>`;
}
