import { todaySaoPaulo } from '../../data/days.ts';
import { saveAsDownload } from '../../data/file-download.ts';

/**
 * The text of a spreadsheet file. What comes from a record goes through `recordText`: a customer's own name must not run
 * as a formula on the owner's machine.
 */
export function csvText(lines: readonly (readonly string[])[]): string {
  return `\uFEFF${lines.map((cells) => cells.map(quoted).join(';')).join('\n')}`;
}

export function recordText(text: string | null | undefined): string {
  return /^[=+\-@\t\r]/.test(text ?? '') ? `'${text}` : (text ?? '');
}

export function downloadCsv(name: string, text: string): void {
  saveAsDownload(`${name}${todaySaoPaulo()}.csv`, new Blob([text], { type: 'text/csv;charset=utf-8;' }));
}

const quoted = (cell: string) => `"${cell.replaceAll('"', '""')}"`;
