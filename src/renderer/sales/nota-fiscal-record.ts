export type NoteKind = 'nfce' | 'nfe' | 'nfse';

export const noteNames = { nfce: 'NFC-e', nfe: 'NF-e', nfse: 'NFS-e' } as const;

/** Tells a screen that a sale's note was cancelled, and can be issued anew. */
export type NoteCancelled = (vendaId: string, kind: NoteKind) => void;

/** The latest NFC-e or NF-e of a sale. */
export interface NotaFiscalVenda {
  id: string;
  /** "autorizada" is issued; others are shown as they come. */
  status: string;
  /** The access key of 44 digits, in some notes with separators. */
  chave: string | null;
  protocolo: string | null;
  numero: number | string;
  serie: number | string;
  xml_autorizado: string | null;
  /** The consumer that an NFC-e names. */
  cpf_consumidor?: string | null;
  nome_consumidor?: string | null;
}

/** The NFS-e of a sale. */
export interface NotaServicoVenda {
  status: string;
  chave_acesso: string | null;
  numero_nfse: number | string | null;
}

/** What the receipts print of an NFC-e just issued. */
export interface NfceEmitida {
  chave: string;
  protocolo: string;
  qrCode: string;
}

export interface FiscalTestResult {
  /** Checks by their outcome. */
  resumo: { sucesso: number; alerta: number; erro: number };
  configuracao: FiscalCheck;
  certificado: FiscalCheck & { detalhes?: { validade?: string } };
  csc: FiscalCheck;
  sefaz: FiscalCheck;
}

export interface FiscalCheck {
  /** "sucesso" or "alerta"; anything else is an error. */
  status: string;
  mensagem: string;
}

/** What the authorised XML says: the content of the QR code, the page where consumers look the note up, its foot, or its time. */
export function authorizedXmlText(
  nota: Pick<NotaFiscalVenda, 'xml_autorizado'>,
  element: 'qrCode' | 'urlChave' | 'infCpl' | 'dhEmi',
) {
  const [, written] = nota.xml_autorizado?.split(new RegExp(`</?${element}>`)) ?? [];
  return written?.replace(/^\s*<!\[CDATA\[|\]\]>\s*$/g, '').replaceAll('&amp;', '&');
}
