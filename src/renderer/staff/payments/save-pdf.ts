import { getDesktopBridge } from '../../data/desktop-bridge.ts';
import { showInWindow } from '../../printing/print-in-browser.ts';
import { saveHtmlAsPdf } from '../../printing/save-html-as-pdf.ts';
import { toast } from '../../shell/ui/toast.ts';

/** Opens the print dialog, where browsers save as PDF; the desktop edition asks for the file. */
export async function savePdf(html: string, fileName: string): Promise<void> {
  const { ok, canceled, error } = await saveHtmlAsPdf(html, fileName);
  if (!ok && !canceled) toast.error('Erro ao gerar PDF', error ?? undefined);
}

/** The same for a page that is first looked at: a browser shows it in a window of its own. */
export function showOrSavePdf(html: string, fileName: string): void {
  if (getDesktopBridge()) return void savePdf(html, fileName);
  const page = window.open('', '_blank');
  if (page) showInWindow(page, html);
}
