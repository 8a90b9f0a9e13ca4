/** The printed block on its page. */
export interface PrintableWidth {
  printableWidthMm: string;
  /** Kept free at the right of the block. */
  rightPaddingMm: string;
}

type PaperWidth = 48 | 58 | 80 | 110;
type PrintMode = 'browser' | 'system' | 'network';

/** Windows drivers leave a margin, browsers and printers of the network use the whole paper. */
export function receiptWidthFor(paper?: number | string | null, mode: PrintMode | boolean = 'browser'): PrintableWidth {
  const named = typeof mode === 'string' ? mode : mode ? 'system' : 'browser';
  return printableWidth(receiptWidths[named][paperWidthOf(paper)]);
}

export function comandaReceiptWidthFor(paper?: number | string | null): PrintableWidth {
  return printableWidth(comandaWidths[paperWidthOf(paper)]);
}

/** The width of a roll; 80 for all that is none. */
export function paperWidthOf(paper?: number | string | null): PaperWidth {
  return rollWidths.find((width) => String(width) === String(paper).trim()) ?? 80;
}

function printableWidth([width, padding]: readonly [number, number]): PrintableWidth {
  return { printableWidthMm: `${width}mm`, rightPaddingMm: `${padding}mm` };
}

const rollWidths = [48, 58, 110] as const;

/** Millimetres: the block and the space at its right. */
const receiptWidths = {
  browser: { 48: [48, 0], 58: [58, 0], 80: [80, 0], 110: [110, 0] },
  system: { 48: [44, 2], 58: [54, 2.5], 80: [72, 3.5], 110: [104, 3] },
  network: { 48: [46, 1], 58: [56, 1], 80: [78, 1], 110: [108, 1] },
} as const;
const comandaWidths = { 48: [44, 0.8], 58: [54, 0.8], 80: [72, 2], 110: [104, 1] } as const;
