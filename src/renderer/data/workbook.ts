import { saveAsDownload } from './file-download.ts';

/** A cell is a text or a number, never a formula. Codes go as text, which keeps their leading zeros. */
export type WorkbookCell = string | number | null | undefined;

export interface WorkbookColumn<Row> {
  title: string;
  /** In characters. */
  width?: number;
  cell: (row: Row) => WorkbookCell;
  hidden?: boolean;
}

export interface Sheet<Row> {
  name: string;
  columns: readonly WorkbookColumn<Row>[];
  rows: readonly Row[];
}

/** Each sheet has its own kind of row. */
type Sheets<Rows extends unknown[]> = { [Place in keyof Rows]: Sheet<Rows[Place]> };

/** Saves a workbook as a download. */
export async function downloadWorkbook<Rows extends unknown[]>(
  fileName: string,
  ...sheets: Sheets<Rows>
): Promise<void> {
  saveAsDownload(fileName, new Blob([await workbookBytes<Rows>(...sheets)], { type: XLSX_TYPE }));
}

/** The writer is large, so it is loaded only here. */
export async function workbookBytes<Rows extends unknown[]>(...sheets: Sheets<Rows>): Promise<ArrayBuffer> {
  const { utils, write } = await import('@e965/xlsx');
  const book = utils.book_new();
  for (const { name, columns, rows } of sheets) {
    const shown = columns.filter(({ hidden }) => !hidden);
    const lines = [shown.map(({ title }) => title), ...rows.map((row) => shown.map(({ cell }) => cell(row)))];
    const sheet = utils.aoa_to_sheet(lines, { dense: true });
    sheet['!cols'] = shown.map(({ width }) => ({ wch: width }));
    utils.book_append_sheet(book, sheet, name);
  }
  return write(book, { type: 'array', bookType: 'xlsx', compression: true });
}

const XLSX_TYPE = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet';
