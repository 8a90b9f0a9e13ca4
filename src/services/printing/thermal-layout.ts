import type { SpacingMode, ThermalSegment } from './thermal-segment.ts';

/**
 * Lays out the receipts of a page in fixed columns. It is sent to the page as text, so it refers to nothing outside
 * itself; what it knows of the receipts are their classes and a few of their words.
 */
export function layOutThermalText(columns: 32 | 48 | 64): ThermalSegment[] {
  const SIZE_WIDTH_DIVISOR = { N: 1, L: 2 };
  /** Of an item; its quantity follows, and its value ends the line. */
  const DESCRIPTION_WIDTHS = {
    sale: { 32: 13, 48: 19, 64: 26 },
    comanda: { 32: 16, 48: 24, 64: 33 },
    preparo: { 32: 16, 48: 22, 64: 34 },
    normal: { 32: 16, 48: 22, 64: 34 },
  };
  const VALUE_WIDTHS = {
    sale: { 32: 12, 48: 16, 64: 21 },
    comanda: { 32: 11, 48: 15, 64: 20 },
    preparo: { 32: 16, 48: 22, 64: 29 },
  };
  const BOLD_TAGS = 'strong, b, h1, h2, h3';
  /** "END" is found in "VENDA" too. */
  const NEVER_LARGE = /CUPOM|CLIENTE|CPF|CNPJ|END|PROTOCOLO|OBRIGADO|VOLTE|STATUS|TROCO|FORMA DE PAGAMENTO/i;

  const segments: ThermalSegment[] = [];
  const written = new Set<Element>();
  let context: SpacingMode = 'normal';

  for (const [index, root] of receiptRoots().entries()) {
    context = getReceiptContext(root);
    if (index > 0) add({ t: 'b' });
    add({ t: 'LS', v: context });
    add({ t: 'S', v: 'N' });
    // A copy inside a receipt has been written as part of it.
    if (!written.has(root)) root.childNodes.forEach(processNode);
  }
  return segments;

  function receiptRoots(): HTMLElement[] {
    const single = '.receipt-copy, .ticket';
    const roots = [...document.querySelectorAll<HTMLElement>(`${single}, .receipt-root`)].filter(
      (element) => element.matches(single) || !element.closest(single),
    );
    return roots.length > 0 ? roots : [document.body];
  }

  function getReceiptContext(root: HTMLElement): SpacingMode {
    const text = textOf(root).toUpperCase();
    const hasItems = root.querySelector('.items-table') !== null;
    if (hasItems && text.includes('DATA DA VENDA') && text.includes('CUPOM')) return 'sale';
    if (hasItems && text.includes('COMANDA') && text.includes('GARCOM')) return 'comanda';
    return root.matches('.ticket') && text.includes('ORDEM DE PREPARO') ? 'preparo' : 'normal';
  }

  /** Leaves out what would change nothing: a mark or divider repeated, a blank line after another or after a divider. */
  function add(segment: ThermalSegment) {
    const last = segments.at(-1);
    if (segment.t === 'b' && last?.t === 'd') return;
    if (segment.t !== 'l' && segment.t === last?.t && segment.v === last.v) return;
    segments.push(segment);
  }

  function addDivider() {
    add({ t: 'd', v: '-'.repeat(columns) });
  }

  function processNode(node: Node) {
    if (node instanceof Text) emitWrappedText(normalise(node.data), null, false);
    const qrText = node instanceof Element && node.getAttribute('data-qr');
    if (qrText) {
      add({ t: 'a', v: 'C' });
      add({ t: 'Q', v: qrText });
      add({ t: 'a', v: 'L' });
    } else if (node instanceof HTMLElement && !node.matches('style, script, title')) {
      written.add(node);
      processElement(node);
    }
  }

  function processElement(element: HTMLElement) {
    if (element.matches('hr, .line, .item-line')) {
      if (segments.at(-1)?.t === 'd') return;
      add({ t: 'S', v: 'N' });
      addDivider();
    } else if (element.matches('br')) {
      add({ t: 'b' });
    } else if (element instanceof HTMLTableElement) {
      if (element.matches('.items-table')) formatItemsTable(element);
      else formatInfoTable(element);
    } else if (element.matches('.center') || element.style.textAlign === 'center') {
      add({ t: 'a', v: 'C' });
      const isBold = element.childElementCount === 0 && isBoldElement(element);
      inBold(isBold, () => processContent(element));
      add({ t: 'S', v: 'N' });
      add({ t: 'a', v: 'L' });
    } else if (isBoldElement(element)) {
      add({ t: 'E', v: 1 });
      processContent(element);
      add({ t: 'S', v: 'N' });
      add({ t: 'E', v: 0 });
    } else {
      processContent(element);
    }
  }

  function processContent(element: HTMLElement) {
    if (element.childElementCount > 0) element.childNodes.forEach(processNode);
    else emitWrappedText(textOf(element), element, isBoldElement(element));
  }

  function emitWrappedText(text: string, element: Element | null, isBold: boolean) {
    if (text === '') return;
    const isOfCompany = isCompanyLine(text, element);
    // A shop's name is rather small than broken.
    const fitsLarge = !isOfCompany || text.length <= columns / SIZE_WIDTH_DIVISOR.L;
    const size = fitsLarge && shouldUseLargeText(text, element, isBold) ? 'L' : 'N';
    const width = Math.floor(columns / SIZE_WIDTH_DIVISOR[size]);
    const lines = wrap(text, width);
    if (size !== 'N') add({ t: 'S', v: size });
    for (const line of lines) add({ t: 'l', v: line });
    if (size !== 'N') add({ t: 'S', v: 'N' });
  }

  function shouldUseLargeText(text: string, element: Element | null, isBold: boolean): boolean {
    if (context === 'preparo' && element) {
      const isStation = element.matches('.center > *') && /^(BAR|COZINHA)$/i.test(text);
      return isStation || element.matches('.item-qty, .title, .item-name');
    }
    const isShort = text.length <= Math.floor(columns * 0.72);
    return context === 'sale' && isBold && isShort && !text.includes(':') && !NEVER_LARGE.test(text);
  }

  /** At the head of a receipt, where the customer's lines may follow. */
  function isCompanyLine(text: string, element: Element | null): boolean {
    if (!element || (context !== 'sale' && context !== 'comanda')) return false;
    const head = element.closest('.receipt-root, .receipt-copy')?.querySelector(':scope > .center');
    return head != null && element.closest('.center') === head && !/^(CLIENTE|CPF|END):/i.test(text);
  }

  function formatItemsTable(table: HTMLTableElement) {
    add({ t: 'a', v: 'L' });
    add({ t: 'S', v: 'N' });
    for (const row of table.rows) {
      const [description, quantity, value] = row.cells;
      if (row.matches('.item-separator')) addDivider();
      else if (description && quantity && value) {
        inBold(row.matches('thead > tr') || isBoldRow(row), () => {
          for (const line of itemLines(linesOf(description), normalise(textOf(quantity)), normalise(textOf(value))))
            add({ t: 'l', v: line });
        });
      }
    }
  }

  /** A figure is never cut and touches no neighbour: where the row is too narrow for that, the figures go below it. */
  function itemLines(description: string[], quantity: string, value: string): string[] {
    const width = DESCRIPTION_WIDTHS[context][columns];
    const lines = description.flatMap((line) => wrapWithUnits(line, width));
    const [first = '', ...others] = lines;
    const padded = (line: string) => left(line, width);
    const withValue = (text: string) => text + ` ${value}`.padStart(columns - text.length);
    const gap = /\d$/.test(first) ? '  ' : ' ';
    const row = withValue((first + gap).padEnd(width) + quantity);
    return row.length <= columns ? [row, ...others.map(padded)] : [...lines.map(padded), withValue(quantity)];
  }

  /** "1 kg" stays together: beside a quantity of "3 un", a 1 at the end of the line would make 13 of it. */
  function wrapWithUnits(text: string, width: number): string[] {
    const bound = text.replace(/(\d) (?=[a-z]{1,3}\b)/gi, '$1\u00a0');
    return wrap(bound, width).map((line) => line.replaceAll('\u00a0', ' '));
  }

  function formatInfoTable(table: HTMLTableElement) {
    const rows = [...table.rows].map((row) => ({
      ...infoCells(row),
      isSeparator: row.matches('.item-separator'),
      isBold: isBoldRow(row),
    }));
    const rowOf = (label: string) => rows.findIndex(({ cells }) => cells[0]?.toUpperCase() === label);
    if (context === 'preparo' && rowOf('CLIENTE') < 0) {
      const place = rowOf('MESA') < 0 ? 2 : rowOf('MESA') + 1;
      rows.splice(place, 0, { cells: ['CLIENTE', '--'], below: [], isSeparator: false, isBold: false });
    }

    add({ t: 'a', v: 'L' });
    add({ t: 'S', v: 'N' });
    for (const { cells, below, isSeparator, isBold } of rows) {
      if (isSeparator) addDivider();
      else if (cells.length > 0) formatInfoRow(cells, isBold);
      for (const line of below) emitWrappedText(line, null, false);
    }
  }

  /** A dish stands beside its price, and below them what the customer wants of it. */
  function infoCells(row: HTMLTableRowElement) {
    const labels = [...row.cells].slice(0, -1).map(linesOf);
    const value = [...row.cells].slice(-1).map(textOf);
    return {
      cells: [...labels.map(([first = '']) => first), ...value],
      below: labels.flatMap(([, ...others]) => others),
    };
  }

  function formatInfoRow(cells: string[], isMarkedBold: boolean) {
    const text = cells.join(' ');
    const isSaleTotal = /VALOR DA VENDA|VALOR RECEBIDO|TROCO|STATUS|FORMA DE PAGAMENTO/.test(text);
    const isBold = isMarkedBold || /total/i.test(text) || (context === 'sale' && isSaleTotal);
    const joined = cells.slice(0, -1).join(' ');
    // Beside its quantity a dish like "4 Queijos" would read as 24 of them.
    const label = cells.length > 2 ? joined.replace(/^([\d.,]+) (?=\d)/, '$1x ') : joined;
    const value = cells.at(-1) ?? '';
    if (cells.length === 1) {
      inBold(isBold, () => emitWrappedText(value, null, isBold));
    } else if (context !== 'preparo' || label !== 'TEMPO') {
      inBold(isBold, () => addLabelAndValue(label, value, infoValueWidth(value, cells.length)));
    }
  }

  function infoValueWidth(value: string, cellCount: number): number {
    const needed = Math.max(10, value.length);
    const preferred = context === 'normal' ? Math.min(needed, columns / 2) : VALUE_WIDTHS[context][columns];
    return cellCount > 2 ? Math.min(preferred, needed) : preferred;
  }

  /** The columns count only for what doesn't fit on one line: a document number or an amount must not be torn apart. */
  function addLabelAndValue(label: string, value: string, preferredWidth: number) {
    const isOneLine = label.length + 1 + value.length <= columns;
    const valueWidth = isOneLine ? columns - label.length : preferredWidth;
    const labelWidth = columns - valueWidth;
    const labels = wrap(label, labelWidth);
    const values = wrap(value, valueWidth);
    for (let line = 0; line < Math.max(labels.length, values.length); line++) {
      add({ t: 'l', v: left(labels[line] ?? '', labelWidth) + right(values[line] ?? '', valueWidth) });
    }
  }

  function inBold(isBold: boolean, write: () => void) {
    if (isBold) add({ t: 'E', v: 1 });
    write();
    if (isBold) add({ t: 'E', v: 0 });
  }

  function isBoldRow(row: HTMLTableRowElement): boolean {
    return isBoldElement(row) || row.querySelector(BOLD_TAGS) !== null;
  }

  function isBoldElement(element: HTMLElement): boolean {
    return element.matches(`.title, .bold, .total, ${BOLD_TAGS}`) || /^(bold|[6-9]00)$/.test(element.style.fontWeight);
  }

  function linesOf(cell: HTMLTableCellElement): string[] {
    // biome-ignore lint/performance/useDomNodeTextContent: only what is laid out has lines.
    return cell.innerText.split('\n').map(normalise).filter(Boolean);
  }

  function textOf(element: HTMLElement): string {
    // biome-ignore lint/performance/useDomNodeTextContent: styles turn text into capitals.
    return normalise(element.innerText || element.textContent);
  }

  /** Printers know their own code pages only, so accents and all other signs go. */
  function normalise(text: string): string {
    const line = text.replace(/\s+/g, ' ').trim();
    return line.normalize('NFD').replace(/[^ -~]/g, '');
  }

  function wrap(text: string, width: number): string[] {
    const lines: string[] = [];
    let line = '';
    for (const word of text.split(' ').filter(Boolean)) {
      if (line && line.length + 1 + word.length <= width) {
        line += ` ${word}`;
        continue;
      }
      if (line) lines.push(line);
      line = word.length <= width ? word : '';
      if (!line) for (let at = 0; at < word.length; at += width) lines.push(word.slice(at, at + width));
    }
    return line ? [...lines, line] : lines;
  }

  function left(text: string, width: number): string {
    return normalise(text).slice(0, width).padEnd(width);
  }

  function right(text: string, width: number): string {
    return normalise(text).slice(0, width).padStart(width);
  }
}
