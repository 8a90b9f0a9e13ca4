import { saoPauloNfceLookupAddress } from '../../../settings.ts';
import { type Content, type Html, html } from '../html.ts';
import { qrCode } from '../qr-code.ts';
import type { NfceReceiptData } from './nfce-receipt-data.ts';

interface NfceBlock {
  title?: string;
  /** In pixels. */
  qrCodeWidth: number;
  /** Under the QR code. */
  lookup?: Content;
}

/** Proves that an NFC-e was issued. Each line centres itself, because printers of the network go back to the left after a code. */
export function nfceBlock(nfce: NfceReceiptData, { title = fullTitle, qrCodeWidth, lookup }: NfceBlock): Html {
  return html`
    <div class="center small bold">${title}</div>
    <div class="center small">${groupedAccessKey(nfce.chave)}</div>
    ${nfce.protocolo && html`<div class="center small">Protocolo: ${nfce.protocolo}</div>`}
    ${nfce.qrCode && html`${qrCode(nfce.qrCode, `${qrCodeWidth}px`)}${lookup}`}
    ${nfce.dadosAdicionais && html`<div class="center small">${nfce.dadosAdicionais}</div>`}`;
}

const fullTitle = 'NFC-e - NOTA FISCAL DO CONSUMIDOR ELETRÔNICA';

/** Where consumers look the note up by its key. */
export function nfceLookupLines(nfce: NfceReceiptData): Content {
  const address = lookupAddress(nfce);
  return (
    address &&
    html`<div class="center small">Consulte pela Chave de Acesso em:</div><div class="center small">${address}</div>`
  );
}

/** In groups of four digits, as people read it out. */
export function groupedAccessKey(chave: string | null | undefined): string {
  return (chave ?? '').replace(/\d{4}/g, '$& ').trim();
}

/** Each state has its own site. Access keys begin with the state's number, and 35 is São Paulo. */
function lookupAddress({ chave, qrCode: code, urlChave }: NfceReceiptData): string | undefined {
  if (urlChave) return urlChave;
  return chave?.startsWith('35') ? saoPauloNfceLookupAddress : /^https?:\/\/[^/?#]+/i.exec(code ?? '')?.[0];
}
