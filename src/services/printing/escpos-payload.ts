import type { CharacterSize, ThermalSegment } from './thermal-segment.ts';

const INIT = '\x1B@';
const ALIGN_L = '\x1Ba\x00';
const ALIGN_C = '\x1Ba\x01';
const ALIGN_R = '\x1Ba\x02';
const BOLD_ON = '\x1BE\x01';
const BOLD_OFF = '\x1BE\x00';
const LINE_SPACING_NORMAL = '\x1B3\x22';
const LINE_SPACING_SALE = '\x1B3\x26';
const SIZE_NORMAL = '\x1D!\x00';
const SIZE_MEDIUM = '\x1D!\x01';
const SIZE_LARGE = '\x1D!\x11';
const SIZE_XL = '\x1D!\x22';
const SIZE_XXL = '\x1D!\x33';
const FEED = '\x1Bd\x04';
const CUT = '\x1DV\x01';
const CRLF = '\r\n';

const ALIGNMENTS = { L: ALIGN_L, C: ALIGN_C, R: ALIGN_R };
const SIZES: Record<CharacterSize, string> = {
  N: SIZE_NORMAL,
  M: SIZE_MEDIUM,
  L: SIZE_LARGE,
  XL: SIZE_XL,
  XXL: SIZE_XXL,
};

/** The bytes for an ESC/POS printer, none without segments. Each copy is a job of its own, fed and cut. */
export function buildNetworkPrintPayload(job: { segments: readonly ThermalSegment[]; copies?: unknown }): Buffer {
  if (!Array.isArray(job.segments) || job.segments.length === 0) return Buffer.alloc(0);
  const copies = Math.min(Math.max(Number(job.copies) || 1, 1), 20);
  return Buffer.from(printedCopy(job.segments).repeat(copies), 'latin1');
}

/** One character for each byte. */
function printedCopy(segments: readonly ThermalSegment[]): string {
  let bytes = INIT + LINE_SPACING_NORMAL + SIZE_NORMAL + ALIGN_L + BOLD_OFF;
  let isReceipt = false;
  for (const segment of segments) {
    if (segment.t === 'LS') isReceipt = ['sale', 'comanda', 'preparo'].includes(segment.v);
    bytes += printed(segment, isReceipt);
  }
  return bytes + LINE_SPACING_NORMAL + SIZE_NORMAL + BOLD_OFF + ALIGN_L + FEED + CUT;
}

/** Receipts are spaced wider and stay bold up to the next divider. */
function printed({ t, v }: ThermalSegment, isReceipt: boolean): string {
  const lineEnd = isReceipt ? CRLF + CRLF : CRLF;
  switch (t) {
    case 'l':
      return v + lineEnd;
    case 'b':
      return CRLF;
    case 'd':
      return SIZE_NORMAL + BOLD_OFF + v + lineEnd;
    case 'a':
      return ALIGNMENTS[v];
    case 'E':
      if (v) return BOLD_ON;
      return isReceipt ? '' : BOLD_OFF;
    case 'S':
      return SIZES[v];
    case 'LS':
      return isReceipt ? LINE_SPACING_SALE + BOLD_ON : LINE_SPACING_NORMAL + BOLD_OFF;
    case 'Q':
      return qrCode(v);
    default:
      return '';
  }
}

/** Model 2, modules of four dots, error correction level M; then stores the text and prints it. */
function qrCode(text: string): string {
  const data = Buffer.from(text).toString('latin1');
  return ['A2\x00', 'C\x04', 'E1', `P0${data}`, 'Q0'].map(qrFunction).join('');
}

function qrFunction(parameters: string): string {
  const length = parameters.length + 1;
  return `\x1D(k${String.fromCharCode(length & 0xff, length >> 8)}1${parameters}`;
}
