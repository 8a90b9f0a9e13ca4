import { authorizedXmlText, type NotaFiscalVenda } from '../../sales/nota-fiscal-record.ts';

/** An issued NFC-e, as receipts print it. Without `chave` they don't. */
export interface NfceReceiptData {
  /** The access key of 44 digits. */
  chave?: string | null;
  protocolo?: string | null;
  /** What its QR code holds. */
  qrCode?: string | null;
  /** Where consumers look the note up by its key. */
  urlChave?: string | null;
  /** What the company wants on its notes, and the taxes in the total. */
  dadosAdicionais?: string | null;
  nomeConsumidor?: string | null;
  cpfConsumidor?: string | null;
}

/** Undefined for a note that isn't issued. */
export function nfceReceiptData(nota: NotaFiscalVenda | null | undefined): NfceReceiptData | undefined {
  if (nota?.status !== 'autorizada' || !nota.chave) return undefined;
  return {
    chave: nota.chave,
    protocolo: nota.protocolo,
    qrCode: authorizedXmlText(nota, 'qrCode'),
    urlChave: authorizedXmlText(nota, 'urlChave'),
    dadosAdicionais: authorizedXmlText(nota, 'infCpl'),
    nomeConsumidor: nota.nome_consumidor,
    cpfConsumidor: nota.cpf_consumidor,
  };
}
