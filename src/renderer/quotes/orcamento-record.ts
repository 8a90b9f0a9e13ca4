import type { Empresa } from '../data/company/empresa-record.ts';
import { toAbsoluteAssetUrl, toRelativeAssetUrl } from '../data/server-address.ts';
import type { AparelhoRegistrado } from './aparelho-record.ts';

/** A quote. Texts may be empty; what is optional is absent from lists, or from quotes read without a connection. */
export interface Orcamento extends AparelhoRegistrado, EmpresaEmitente {
  id: string;
  numero: string;
  status: OrcamentoStatus;
  /** The job of the pipeline that it was written for. */
  pedido_id: string | null;
  empresa_id: string;
  /** The owner's user id. */
  usuario_id: string;
  responsavel_criacao_id: string;

  /** The customer, as written into the quote. */
  cliente_id: string;
  cliente_nome: string | null;
  cliente_cpf_cnpj?: string | null;
  /** CPF, or CNPJ without one. */
  cliente_cpf: string | null;
  cliente_telefone: string | null;
  cliente_email: string | null;
  cliente_endereco?: string | null;
  cliente_numero_endereco?: string | null;
  cliente_complemento_endereco?: string | null;
  cliente_bairro?: string | null;
  cliente_cidade?: string | null;
  cliente_estado?: string | null;
  cliente_cep?: string | null;
  /** Payment term in days. */
  cliente_prazo_vencimento: number | null;

  /** The first of `colaboradores`. */
  colaborador_id: string | null;
  colaborador_nome: string | null;
  colaborador_email: string | null;
  colaboradores: ColaboradorOrcamento[];

  /** A calendar day; only what stands before a "T" counts. */
  validade: string | null;
  /** Printed for the customer. */
  observacoes: string | null;
  /** Never printed. */
  observacoes_internas: string | null;
  forma_pagamento_id: string | null;
  forma_pagamento_nome: string | null;
  forma_pagamento_codigo: string | null;
  parcelas: number | null;
  valor_entrada_centavos: number | null;
  observacoes_pagamento: string | null;

  veiculo_nome: string | null;
  veiculo_cor: string | null;
  veiculo_placa: string | null;
  veiculo_km: number | null;
  veiculo_ano: number | null;
  /** Absolute addresses. */
  evidencias_fotos: string[] | null;

  subtotal_centavos: number;
  /** Of the lines and of the whole quote. */
  total_descontos_centavos: number;
  desconto_geral_centavos: number | null;
  valor_total_centavos: number;
  /** The sale that billed it. */
  venda_id: string | null;
  numero_venda: number | string | null;

  /** yyyy-mm-dd hh:mm:ss in São Paulo's time, with a zone when this station made the quote. */
  criado_em: string;
  atualizado_em: string;
  itens?: ItemOrcamento[];
}

export type OrcamentoStatus =
  | 'rascunho'
  | 'emitido'
  | 'entregue'
  | 'aprovado'
  | 'rejeitado'
  | 'expirado'
  | 'finalizado'
  | 'vendido'
  | 'convertido'
  | 'convertido_os'
  | 'cancelado';

/** Billed, converted or cancelled: it can't be billed again. */
export function isClosedQuote({ status, venda_id }: Pick<Orcamento, 'status' | 'venda_id'>): boolean {
  return Boolean(venda_id) || closedStatuses.includes(status);
}

const closedStatuses: readonly OrcamentoStatus[] = [
  'finalizado',
  'vendido',
  'convertido',
  'convertido_os',
  'cancelado',
];

export interface ColaboradorOrcamento {
  id: string;
  nome: string | null;
  email: string | null;
}

/** The company as quotes and service orders print it. */
export interface EmpresaEmitente {
  empresa_nome?: string | null;
  empresa_cnpj?: string | null;
  empresa_telefone?: string | null;
  empresa_email?: string | null;
  empresa_site?: string | null;
  empresa_url_logo?: string | null;
  empresa_rua?: string | null;
  empresa_bairro?: string | null;
  empresa_cidade?: string | null;
  empresa_estado?: string | null;
  empresa_cep?: string | null;
  empresa_pais?: string | null;
}

export function empresaEmitente(empresa: Partial<Empresa> = {}): Required<EmpresaEmitente> {
  return {
    empresa_nome: empresa.nome_fantasia || empresa.nome || null,
    empresa_cnpj: empresa.cnpj ?? null,
    empresa_telefone: empresa.telefone ?? null,
    empresa_email: empresa.email ?? null,
    empresa_site: empresa.site ?? null,
    empresa_url_logo: empresa.url_logo ?? null,
    empresa_rua: empresa.endereco ?? null,
    empresa_bairro: empresa.bairro ?? null,
    empresa_cidade: empresa.cidade ?? null,
    empresa_estado: empresa.estado ?? null,
    empresa_cep: empresa.cep ?? null,
    empresa_pais: empresa.pais ?? null,
  };
}

export interface ItemOrcamento {
  id: string;
  orcamento_id: string;
  /** From 1. */
  ordem: number;
  /** Absent: what the line refers to tells. */
  tipo?: TipoItemOrcamento | null;
  produto_id: string | null;
  servico_id: string | null;
  descricao: string;
  quantidade: number;
  preco_unitario_centavos: number;
  /** Of the whole line. */
  desconto_centavos: number;
  desconto_tipo?: TipoDescontoItem | null;
  desconto_percentual?: number | null;
  total_centavos: number;
  /** "un" when absent. */
  unidade_medida_codigo?: string | null;
  codigo_interno?: string | null;
  /** Six digits, on services. */
  codigo_tributacao_nacional: string | null;
  /** The product's cost when the quote was saved, and now. */
  custo_unitario_centavos: number | null;
  custo_unitario_atual_centavos?: number | null;
}

export type TipoItemOrcamento = 'produto' | 'servico' | 'adicional';
export type TipoDescontoItem = 'percentual' | 'valor';

/** What the wizard sends; what is empty is left out. */
export interface NovoOrcamento extends AparelhoRegistrado {
  pedido_id?: string;
  cliente_id: string;
  colaborador_ids: string[];
  /** yyyy-mm-dd. */
  validade: string;
  observacoes?: string;
  observacoes_internas?: string;
  forma_pagamento_id?: string;
  parcelas?: number;
  valor_entrada_centavos?: number;
  veiculo_nome?: string;
  veiculo_cor?: string;
  veiculo_placa?: string;
  veiculo_km?: number;
  veiculo_ano?: number;
  evidencias_fotos?: string[];
  desconto_geral_centavos: number;
  itens: NovoItemOrcamento[];
}

export interface NovoItemOrcamento {
  tipo: TipoItemOrcamento;
  produto_id?: string;
  servico_id?: string;
  descricao: string;
  quantidade: number;
  preco_unitario_centavos: number;
  /** Of the whole line. */
  desconto_centavos: number;
  desconto_tipo: TipoDescontoItem;
  desconto_percentual?: number;
  codigo_tributacao_nacional?: string;
  custo_unitario_centavos?: number;
}

/** A field that was emptied goes as null, or it would stay as it was. */
export type OrcamentoEdicao = { [Field in keyof NovoOrcamento]?: NovoOrcamento[Field] | null };

export function normalizeOrcamento<Received extends ComFotos>(received: Received): Received {
  return withPhotos(received, toAbsoluteAssetUrl);
}

export function toApiOrcamento<Fields extends ComFotos>(orcamento: Fields): Fields {
  return withPhotos(orcamento, toRelativeAssetUrl);
}

interface ComFotos {
  evidencias_fotos?: string[] | null;
}

function withPhotos<Fields extends ComFotos>(orcamento: Fields, change: (address: string) => string): Fields {
  const { evidencias_fotos } = orcamento;
  return Array.isArray(evidencias_fotos) ? { ...orcamento, evidencias_fotos: evidencias_fotos.map(change) } : orcamento;
}

/** What a line is; what it refers to tells when it doesn't say. */
export function tipoDoItem({
  tipo,
  produto_id,
  servico_id,
}: Partial<Pick<ItemOrcamento, 'tipo' | 'produto_id' | 'servico_id'>>): TipoItemOrcamento {
  if (tipo) return tipo;
  if (produto_id) return 'produto';
  return servico_id ? 'servico' : 'adicional';
}

/**
 * Staff who may not see costs send a quote's products without them: each keeps the cost that it had in the quote before, and
 * one that wasn't there is new.
 */
export function withCosts<Line extends { produto_id?: string | null; custo_unitario_centavos?: number | null }>(
  lines: readonly Line[],
  before: readonly { produto_id?: unknown; custo_unitario_centavos?: unknown }[],
  costOfNew: (line: Line) => number | null = () => null,
) {
  const left = [...before];
  return lines.map((line) => {
    const place = line.produto_id ? left.findIndex(({ produto_id }) => produto_id === line.produto_id) : -1;
    const [stored] = place < 0 ? [] : left.splice(place, 1);
    const kept = stored ? (stored.custo_unitario_centavos as number | null) : costOfNew(line);
    return { ...line, custo_unitario_centavos: line.custo_unitario_centavos ?? kept };
  });
}

export interface OrcamentoListaPaginada {
  data: Orcamento[];
  pagination: { page: number; limit: number; total: number; pages: number };
}

/** When and at what price a product was last sold. */
export interface UltimaVendaProduto {
  numero_venda: number | string;
  /** As in `Orcamento`. */
  criado_em: string;
  quantidade: number;
  preco_unitario_centavos: number;
}
