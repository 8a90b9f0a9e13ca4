import { toAbsoluteAssetUrl, toRelativeAssetUrl } from '../server-address.ts';
import type { HorarioFuncionamento } from './horarios-funcionamento-record.ts';

export interface Empresa {
  id: string;
  /** The owner. */
  usuario_id?: string;
  nome: string;
  nome_fantasia?: string | null;
  cnpj?: string | null;
  /** Stands for the `cnpj` on reports of a company that has none. */
  numero_inscricao?: string | null;
  inscricao_estadual?: string | null;
  regime_tributario?: string | null;
  faturamento_mensal_centavos?: number | null;
  /** The line of business, on which menus and wording depend. */
  segmento?: string | null;
  telefone?: string | null;
  fax?: string | null;
  email?: string | null;
  site?: string | null;
  rua?: string | null;
  endereco?: string | null;
  numero?: string | null;
  bairro?: string | null;
  cidade?: string | null;
  cidade_id?: string | null;
  /** The two letters of the state. */
  estado?: string | null;
  estado_id?: string | null;
  pais?: string | null;
  pais_id?: string | null;
  cep?: string | null;
  url_logo?: string | null;
  excluido?: boolean;

  /** Empty counts as nao_fiscal. */
  tipo_cupom?: TipoCupom | null;
  emite_nfse_venda_mista?: boolean;

  exibir_produtos_promocionais_home?: boolean;
  solicitar_senha_cancelamento_pdv?: boolean;
  permitir_venda_estoque_zerado?: boolean;
  delivery_ocultar_sem_estoque?: boolean;
  componentes_produto_pdv?: boolean;
  componentes_produto_comandas?: boolean;
  componentes_produto_delivery?: boolean;
  mostrar_sku_orcamento?: boolean;
  juros_dia_percentual?: number | null;
  multa_percentual?: number | null;
  dias_carencia_atraso?: number | null;

  /** One register for the company, or one for each member of staff. Empty counts as empresa. */
  modo_caixa?: 'empresa' | 'colaborador' | null;
  caixa_fechamento_diario?: boolean;

  receber_relatorios_diarios_vendas?: boolean;
  receber_alertas_contas_receber?: boolean;
  receber_alertas_contas_pagar?: boolean;

  horarios_funcionamento?: HorarioFuncionamento[];
}

export type TipoCupom = 'nfce' | 'sat' | 'nfe' | 'nfce_nfe' | 'nfse' | 'nao_fiscal';

/** The company with this id, else the user's first one. */
export function currentCompany(companies: Empresa[], companyId: string): Empresa {
  const company = companies.find(({ id }) => id === companyId) ?? companies[0];
  if (!company) throw new Error('Nenhuma empresa encontrada');
  return company;
}

export function withAbsoluteLogoUrl(company: Empresa): Empresa {
  return company.url_logo ? { ...company, url_logo: toAbsoluteAssetUrl(company.url_logo) } : company;
}

/** As the server keeps it. */
export function withRelativeLogoUrl(company: Partial<Empresa>): Partial<Empresa> {
  return company.url_logo ? { ...company, url_logo: toRelativeAssetUrl(company.url_logo) } : company;
}
