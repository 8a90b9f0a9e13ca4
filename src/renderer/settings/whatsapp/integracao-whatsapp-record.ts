/** The account through which the server writes to the company's customers. Status and id come under either of two names. */
export interface ConexaoWhatsapp {
  conexao?: { status?: string; status_conexao?: string; id_conexao?: string; id?: string } | null;
}

export interface NovaConexaoWhatsapp {
  /** `qrCodeURL` is the text to draw as a code, not the address of a picture. */
  qrCode?: { qrCodeURL?: string; status?: string };
}

export interface AlertaWhatsapp {
  desconectado: boolean;
  /** The notices to customers that are held back meanwhile. */
  avisos_parados: number;
}

/** The status as it is shown; one that is not known here stays as the server words it. */
export function whatsappStatus(answer: ConexaoWhatsapp | null | undefined): string {
  const status = answer?.conexao?.status || answer?.conexao?.status_conexao || 'DESCONECTADO';
  return inPortuguese.get(status) ?? status;
}

const inPortuguese = new Map([
  ['CONNECTED', 'CONECTADO'],
  ['DISCONNECTED', 'DESCONECTADO'],
]);

export function isWhatsappConnected(answer: ConexaoWhatsapp | null | undefined): boolean {
  return ['CONECTADO', 'ATIVO'].includes(whatsappStatus(answer));
}

export function whatsappConnectionId(answer: ConexaoWhatsapp | null | undefined): string | null {
  return answer?.conexao?.id_conexao || answer?.conexao?.id || null;
}
