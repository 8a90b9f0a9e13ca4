import { serverOrigin } from '../../../settings.ts';
import { pathSegment } from '../../data/path-segment.ts';
import { html } from '../../printing/html.ts';
import { qrCodeDrawing } from '../../printing/qr-code.ts';
import { saveHtmlAsPdf } from '../../printing/save-html-as-pdf.ts';
import { printTableQrCard } from '../../printing/tickets/table-qr-card.ts';
import { toast } from '../../shell/ui/toast.ts';
import type { Mesa } from '../comanda-record.ts';

/** Where guests find the table's menu and its comandas. */
export function mesaPublicAddress({ id }: Mesa): string {
  return `${serverOrigin}/sistema/mesa/${pathSegment(id)}`;
}

export function qrHint(somenteCardapio: boolean): string {
  const purpose = somenteCardapio ? 'o cardápio' : 'os itens da comanda em tempo real';
  return `Aponte a câmera do celular para o código acima para ver ${purpose}.`;
}

export async function printQrCard(mesa: Mesa, options: { somenteCardapio: boolean; printerName?: string }) {
  const conteudo = mesaPublicAddress(mesa);
  const { ok, error } = await printTableQrCard(mesa.numero, String(qrCodeDrawing(conteudo)), { conteudo, ...options });
  if (!ok && error) toast.error('Erro ao imprimir', error);
}

/** Answers whether a file was written. */
export async function saveQrCardPdf(mesa: Mesa): Promise<boolean> {
  const page = html`<!doctype html>
    <html lang="pt-BR">
      <meta charset="utf-8">
      <title>QR Code ${mesa.numero}</title>
      <style>
        body { margin: 0; height: 100vh; display: grid; place-content: center; justify-items: center; }
        svg { width: 200px; }
        p { max-width: 220px; font: 11px sans-serif; color: #666; text-align: center; }
      </style>
      <body>${qrCodeDrawing(mesaPublicAddress(mesa))}<p>${qrHint(false)}</p></body>
    </html>`;
  const { ok, canceled, error } = await saveHtmlAsPdf(String(page), `qrcode-mesa-${mesa.numero}`);
  if (!ok) toast.error('Erro ao salvar PDF', error ?? undefined);
  return ok && !canceled;
}
