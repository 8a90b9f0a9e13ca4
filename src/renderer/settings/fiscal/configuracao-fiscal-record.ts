/** What the server issues a company's notes with. A body carries only what changes; the server keeps the rest. */
export interface ConfiguracaoFiscal {
  inscricao_estadual?: string | null;
  regime_tributario?: string | null;
  ambiente?: AmbienteFiscal | null;
  serie_nfce?: string | null;
  /** For when the main series is in trouble. */
  serie_nfce_reserva?: string | null;
  /** In percent. */
  percentual_imposto_aproximado?: number | null;
  informacoes_complementares?: string | null;

  csc_id?: string | null;
  /** Sent, and never answered. */
  csc_codigo?: string;
  /** Answered only; all it tells is that a CSC is stored. */
  csc_codigo_encrypted?: string | null;

  /** Answered only, like the expiry. */
  certificado_a1_ativo?: boolean;
  certificado_validade?: string | null;

  inscricao_municipal?: string | null;
  /** A fraction: 0.05 is 5 %. */
  aliquota_iss?: number | null;
  /** The service of an NFS-e whose own has no code. */
  codigo_tributacao_nacional?: string | null;
  serie_dps?: string | null;
  iss_retido?: boolean | null;
  incentivador_cultural?: boolean | null;
}

export type AmbienteFiscal = 'homologacao' | 'producao';

export interface CertificadoFiscalUpload {
  /** The whole PKCS#12 file, without the prefix of a data URL. */
  certificado_base64: string;
  senha: string;
}

/** By the company's `tipo_cupom`. */
export const FISCAL_DOCUMENT_TYPES: Partial<Record<string, { title: string }>> = {
  nfce: { title: 'NFC-e' },
  sat: { title: 'SAT / CF-e' },
  nfe: { title: 'NF-e' },
  nfse: { title: 'NFS-e' },
  nao_fiscal: { title: 'Não-Fiscal' },
};

export const CSC_LENGTH = 36;

/** The states place the hyphens differently, and some have none. */
export const isValidCsc = (code: string) => code.length === CSC_LENGTH && /^[\da-f-]+$/i.test(code);
