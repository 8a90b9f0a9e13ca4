import { writeFile } from 'node:fs/promises';
import type { PdfAnswer } from '../../ipc/empresa-bridge.ts';
import type { DesktopShell } from '../../main/shell/desktop-shell.ts';
import { withPrintPage } from './print-silently.ts';

export function savePdfFromHtml(
  shell: DesktopShell,
  { html, defaultFileName }: { html?: string; defaultFileName?: string },
): Promise<PdfAnswer> {
  return savePdf(shell, defaultFileName, () => withPrintPage(shell, html, (page) => page.toPdf()));
}

/** Saves a PDF that was made elsewhere, such as the server's fiscal documents. */
export function savePdfFromBuffer(
  shell: DesktopShell,
  { base64, defaultFileName }: { base64?: string; defaultFileName?: string },
): Promise<PdfAnswer> {
  return savePdf(shell, defaultFileName, async () => Buffer.from(base64 ?? '', 'base64'));
}

async function savePdf(
  shell: DesktopShell,
  defaultFileName: string | undefined,
  makePdf: () => Promise<Buffer>,
): Promise<PdfAnswer> {
  const filePath = await shell.chooseSavePath({
    title: 'Salvar PDF',
    defaultName: sanitizePdfFileName(defaultFileName),
    filterName: 'PDF',
    extension: 'pdf',
  });
  if (!filePath) return { ok: true, canceled: true, filePath: null, error: null };
  try {
    await writeFile(filePath, await makePdf());
    return { ok: true, canceled: false, filePath, error: null };
  } catch (error) {
    return { ok: false, canceled: false, filePath: null, error: (error as Error).message };
  }
}

export function sanitizePdfFileName(name?: string | null): string {
  const allowed = (name ?? '')
    // biome-ignore lint/suspicious/noControlCharactersInRegex: Windows refuses them in file names.
    .replace(/[<>:"/\\|?*\x00-\x1F]/g, '-')
    .replace(/\s+/g, ' ')
    .trim();
  if (!allowed) return 'documento.pdf';
  return /\.pdf$/i.test(allowed) ? allowed : `${allowed}.pdf`;
}
