/*
 * Defines the company's record and builds new ones from defaults. newEmpresa needs only an owner
 * and a name, and whatever else is given overrides its default. Printed documents, fiscal checks
 * and the check of Pix keys all read this record, where an empty string stands for a value that
 * has not been filled in.
 */
import { type NewRecord, recordKind, type StoredRecord } from '../../frame/record-kind.ts';

export interface Empresa extends StoredRecord {
  usuario_id: string;
  nome: string;
  nome_fantasia: string;
  /**
   * While this is empty, testConfiguration reports an error, and no Pix key can match it.
   */
  cnpj: string;
  inscricao_estadual: string;
  regime_tributario: 'mei' | 'simples_nacional' | 'lucro_presumido' | 'lucro_real' | 'lucro_arbitrado' | 'imune_isento';
  faturamento_mensal_centavos: number;
  segmento: string;
  telefone: string;
  fax: string;
  email: string;
  site: string;
  rua: string;
  numero: string;
  endereco: string;
  bairro: string;
  cidade: string;
  cidade_id: string;
  estado: string;
  estado_id: string;
  pais: string;
  pais_id: string;
  cep: string;
  /**
   * Empty means no logo, and showLogo draws one only then.
   */
  url_logo: string;
  /**
   * With 'nfe' or 'nfse' a company passes the CSC check of testConfiguration without having a CSC.
   */
  tipo_cupom: 'nfce' | 'nfe' | 'nfce_nfe' | 'nfse' | 'sat' | 'nao_fiscal';
  emite_nfse_venda_mista: boolean;
  /** The demonstration's own companies issue notes without one. */
  exige_certificado?: boolean;
  exibir_produtos_promocionais_home: boolean;
  solicitar_senha_cancelamento_pdv: boolean;
  permitir_venda_estoque_zerado: boolean;
  delivery_ocultar_sem_estoque: boolean;
  componentes_produto_pdv: boolean;
  componentes_produto_comandas: boolean;
  componentes_produto_delivery: boolean;
  mostrar_sku_orcamento: boolean;
  juros_dia_percentual: number | null;
  multa_percentual: number | null;
  dias_carencia_atraso: number | null;
  modo_caixa: 'empresa' | 'colaborador';
  caixa_fechamento_diario: boolean;
  receber_relatorios_diarios_vendas: boolean;
  receber_alertas_contas_receber: boolean;
  receber_alertas_contas_pagar: boolean;
}

export const empresas = recordKind<Empresa>('empresas', { search: ['nome'] });

/**
 * exige_certificado has no default: unless given it stays absent, and testConfiguration then warns
 * about a missing certificate instead of failing.
 */
export function newEmpresa(given: Pick<Empresa, 'usuario_id' | 'nome'> & Partial<Empresa>): NewRecord<Empresa> {
  // The spread of given comes last so that it wins: nome 'Padaria' with tipo_cupom 'nfce' yields
  // nome_fantasia 'Padaria' and 'nfce' in place of 'nao_fiscal'. A key given as undefined would
  // overwrite its default too.
  return {
    nome_fantasia: given.nome,
    cnpj: '',
    inscricao_estadual: '',
    regime_tributario: 'simples_nacional',
    faturamento_mensal_centavos: 0,
    segmento: 'loja',
    telefone: '',
    fax: '',
    email: '',
    site: '',
    rua: '',
    numero: '',
    endereco: '',
    bairro: '',
    cidade: '',
    cidade_id: '',
    estado: '',
    estado_id: '',
    pais: 'Brasil',
    pais_id: '',
    cep: '',
    url_logo: '',
    tipo_cupom: 'nao_fiscal',
    emite_nfse_venda_mista: false,
    exibir_produtos_promocionais_home: false,
    solicitar_senha_cancelamento_pdv: false,
    permitir_venda_estoque_zerado: false,
    delivery_ocultar_sem_estoque: false,
    componentes_produto_pdv: true,
    componentes_produto_comandas: true,
    componentes_produto_delivery: true,
    mostrar_sku_orcamento: false,
    juros_dia_percentual: null,
    multa_percentual: null,
    dias_carencia_atraso: null,
    modo_caixa: 'empresa',
    caixa_fechamento_diario: false,
    receber_relatorios_diarios_vendas: false,
    receber_alertas_contas_receber: false,
    receber_alertas_contas_pagar: false,
    ...given,
  };
}
