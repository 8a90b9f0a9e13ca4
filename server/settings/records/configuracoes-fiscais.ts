import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';
import type { Records } from '../../frame/records.ts';

/** At most one in a company. Its tax regime and state registration stand in the company's own record. */
export interface ConfiguracaoFiscal extends StoredRecord {
  ambiente?: 'homologacao' | 'producao';
  serie_nfce?: string;
  serie_nfce_reserva?: string | null;
  percentual_imposto_aproximado?: number | null;
  informacoes_complementares?: string;
  csc_id?: string;
  /** Test mode signs nothing, so the CSC is never needed again. */
  csc_hash?: string;
  /** For the same reason this is all that is kept of the certificate. */
  certificado_validade?: string;
  inscricao_municipal?: string;
  aliquota_iss?: number;
  codigo_tributacao_nacional?: string;
  serie_dps?: string;
  iss_retido?: boolean;
  incentivador_cultural?: boolean;
}

export const configuracoesFiscais = recordKind<ConfiguracaoFiscal>('configuracoes_fiscais');

export const fiscalConfigurationOf = (company: Records) => company.first(configuracoesFiscais, {});
