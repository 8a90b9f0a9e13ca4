import { getDesktopBridge } from '../data/desktop-bridge.ts';
import { saveAsDownload } from '../data/file-download.ts';

/** The desktop edition asks where to save the PDF, and a closed dialog is no failure; a browser opens it in a new tab. */
export async function savePdfBlob(
  content: Blob | ArrayBuffer,
  defaultFileName: string,
  failure = 'Não foi possível salvar o PDF.',
): Promise<void> {
  const pdf = new Blob([content], { type: 'application/pdf' });
  const bridge = getDesktopBridge();
  if (!bridge) return openInNewTab(pdf, defaultFileName);

  const answer = await bridge.salvarPdfDeBuffer({ base64: await readBase64(pdf), defaultFileName });
  if (!answer.ok) throw new Error(answer.error || failure);
}

function openInNewTab(pdf: Blob, fileName: string): void {
  const address = URL.createObjectURL(pdf);
  setTimeout(() => URL.revokeObjectURL(address), 60_000);
  if (window.open(address, '_blank')) return;

  // After a slow answer the browser blocks the tab, because it no longer sees the click behind it. A download it lets through.
  saveAsDownload(fileName, pdf);
}

async function readBase64(file: Blob): Promise<string> {
  const bytes = new Uint8Array(await file.arrayBuffer());
  return btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''));
}
