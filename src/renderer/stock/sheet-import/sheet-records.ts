import type { CellObject, WorkBook } from '@e965/xlsx';
import { searchKey } from '../../data/search-text.ts';
import { decodeText } from '../decode-text.ts';
import type { SheetCell, SheetRecord } from './sheet-rows.ts';

export const UNREADABLE_SHEET = 'Verifique se o arquivo é um Excel (.xlsx) válido, baixado a partir do modelo.';

/** The rows under the header of the products' sheet, of an XLSX, XLS or CSV file. */
export async function readSheetRecords(file: File): Promise<SheetRecord[]> {
  const { Sheets, SheetNames } = await openWorkbook(file);
  const sheet = Sheets.Produtos ?? Sheets[SheetNames[0] ?? ''];
  if (!sheet) throw new Error('Não encontrei a planilha de produtos no arquivo.');

  const data: CellObject[][] = sheet['!data'] ?? [];
  const filled = data
    .map((cells, place) => ({ rowNumber: place + 1, values: Array.from(cells ?? [], cellValue) }))
    .filter(({ values }) => values.some((value) => value !== ''));
  // The shop's name or a title may stand above the header.
  const headerPlace = Math.max(
    0,
    filled.findIndex(({ values }) => values.some(isNameHeader)),
  );
  // Of two columns with one header the left one counts.
  const columns = [...(filled[headerPlace]?.values ?? []).entries()].filter(([, title]) => title).reverse();
  return filled.slice(headerPlace + 1).map(({ rowNumber, values }) => ({
    rowNumber,
    cells: new Map(columns.map(([column, title]) => [searchKey(title), values[column] ?? ''])),
  }));
}

const isNameHeader = (title: SheetCell) => /^nome\*?$/.test(searchKey(title));

async function openWorkbook(file: File): Promise<WorkBook> {
  const [{ read }, bytes] = await Promise.all([import('@e965/xlsx'), file.arrayBuffer()]);
  // Left to guess, the reader makes 1250 of a text's 12,50 and drops a barcode's leading zero.
  const asWritten = { dense: true, raw: true };
  try {
    if (!isText(bytes)) return read(bytes, asWritten);
    const text = decodeText(bytes);
    // Beside the name's header stands what parts the cells, in a web page a tag. A description may be full of other signs, as of the
    // semicolons in &nbsp;.
    const [, before, after = before] = /(?:^|([;,\t|>]))[\s"]*nome\*?[ "]*(?:([;,\t|<])|$)/im.exec(text) ?? [];
    const isPage = /^\s*</.test(text) || /[<>]/.test(after ?? '');
    return read(isPage ? withPlainLetters(text) : text, { ...asWritten, type: 'string', FS: after });
  } catch (cause) {
    throw new Error(UNREADABLE_SHEET, { cause });
  }
}

/** Other systems also name a text or a web page .xls. A workbook has zero bytes from its beginning on. */
function isText(bytes: ArrayBuffer): boolean {
  return !new Uint8Array(bytes.slice(0, 512)).includes(0);
}

/** A web page may spell its letters out, as &ccedil; or &#231;, which the workbook reader doesn't know. */
function withPlainLetters(text: string): string {
  const hasTable = /<tr[\s>]/i.test(text);
  return hasTable ? new DOMParser().parseFromString(text, 'text/html').documentElement.outerHTML : text;
}

/** A number keeps all its digits however the cell shows it, and the zeros that its format puts before a code. */
function cellValue(cell: CellObject | undefined): SheetCell {
  if (cell?.t === 'e') return cell.w ?? '#';
  const isPadded = cell?.t === 'n' && /^0\d+$/.test(cell.w ?? '') && Number(cell.w) === cell.v;
  if (typeof cell?.v === 'number' && !isPadded) return cell.v;
  return String((isPadded ? cell.w : cell?.v) ?? '').trim();
}
