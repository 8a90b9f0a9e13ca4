import { create } from 'qrcode';
import { type Html, html, trustedHtml } from './html.ts';

/** The code drawn in the page. Printers of the network draw it themselves from the text in `data-qr`. */
export function qrCode(text: string, width: string): Html {
  return html`<div data-qr="${text}" style="width: ${width}">${qrCodeDrawing(text)}</div>`;
}

export function qrCodeDrawing(text: string, errorCorrectionLevel: 'M' | 'H' = 'M'): Html {
  const { size, data } = create(text, { errorCorrectionLevel }).modules;
  const squares = [...data.keys()]
    .filter((position) => data[position])
    .map((position) => `M${position % size} ${Math.floor(position / size)}h1v1h-1z`);
  const path = `<path d="${squares.join('')}"/>`;
  return trustedHtml(`<svg viewBox="0 0 ${size} ${size}" shape-rendering="crispEdges">${path}</svg>`);
}
