import { finiteNumber, leadingNumber } from '../data/numbers.ts';
import { toAbsoluteAssetUrl, toRelativeAssetUrl } from '../data/server-address.ts';
import { normalizeProdutoGrupoComponentes, type ProdutoGrupoComponentes } from './grupo-componentes-record.ts';

/** A product as every screen sees it. Prices are in reais, margins in percent of the cost, pictures have absolute addresses. */
export interface Produto extends DadosProduto {
  /** Made by the station (a UUID) for a product created without a connection. */
  id: string;
  cor: string;
  /** Of clothes; of shoes the size number. */
  tamanho: string;
  condicao: CondicaoProduto | null;
  categoria: string;
  marca: string | null;
  /** "un", "kg", "g" and others. */
  unidade_medida_codigo: string;
  unidade_medida_descricao: string;
  /** "peso" marks a weight unit. */
  unidade_medida_tipo: string;
  localizacao: string | null;
  fornecedor_nome: string | null;
  url_imagem: string | null;
  /** Units out on rental contracts. */
  estoque_alocado: number;
  estoque_reservado: number;
  status_estoque: StatusEstoque;
  /** State of the expiry date, worded by the server. */
  status_produto: string;
  ativo: boolean | null;
  /** The user may not see the cost: `custo` then means nothing. */
  custo_oculto: boolean;
  preco_kg: number;
  /** What is charged today, promotion included. From a scale label: the label's total. */
  preco_final: number;
  /** Kilograms read from a scale label. */
  peso_kg_final: number;
  /** Units read from a label. */
  quantidade_final: number | null;
  /** From such a label: the price of one unit, without and with the promotion. */
  preco_unitario?: number;
  preco_unitario_final?: number;
  /** A promotion is running. */
  promocao: boolean;
  preco_promocional: number | null;
  /** Percent. */
  desconto_percentual: number | null;
  promocao_data_inicio: string | null;
  promocao_data_fim: string | null;
  promocao_descricao: string | null;
  visivel_catalogo: boolean;
  tem_componentes: boolean;
  /** Only in answers that bring the option groups along. */
  grupos_componentes?: ProdutoGrupoComponentes[];
}

/** What a form or an import sends. Imports send a part of it. */
export interface ProdutoPayload extends DadosProduto {
  cor: string | null;
  tamanho: string | null;
  condicao: CondicaoProduto;
  url_imagem?: string | null;
  /** The purchase that an imported invoice records with the product. */
  movimento_estoque?: MovimentoEstoqueCompra;
  ajuste_estoque?: AjusteEstoque;
}

/** Beside a changed `estoque`: what is sold meanwhile stays sold, and a change that comes again under its id counts once. */
export interface AjusteEstoque {
  id: string;
  /** The stock from which the change counts. */
  lido: number;
}

/** What is entered and read back alike. */
interface DadosProduto extends DadosFiscaisProduto {
  nome: string;
  tipo_produto: TipoProduto;
  /** Internal code. */
  codigo: string | null;
  codigo_barras: string;
  descricao: string | null;
  categoria_id: string;
  marca_id: string | null;
  fornecedor_id: string | null;
  localizacao_id: string | null;
  tipo_venda: TipoVendaProduto;
  unidade_medida_id: number | null;
  /** In the product's unit. */
  estoque: number;
  estoque_minimo: number;
  /** yyyy-mm-dd. */
  data_validade: string | null;
  preco: number;
  preco_atacado: number | null;
  custo: number;
  margem: number;
  margem_atacado: number | null;
  /** Offered in the delivery menu. */
  delivery: boolean;
  produto_destaque_delivery: boolean;
  visivel_comanda_digital: boolean;
  /** An order makes preparation items. */
  gera_preparo: boolean;
  /** `codigo` of the preparation station. */
  destino_preparo: string;
  tempo_preparo_minutos: number | null;
}

interface DadosFiscaisProduto {
  /** Null for imported goods until their form is saved, as are `origem` and `csosn`. */
  cfop: string | null;
  ncm: string | null;
  /** "0" to "8". */
  origem: string | null;
  csosn: string | null;
  /** Tax charged earlier by substitution, only with csosn "500": the rate in percent, the amounts in reais. */
  icms_st_base_retida: number | null;
  icms_st_aliquota: number | null;
  icms_substituto: number | null;
  icms_st_retido: number | null;
  /** For customers who pay ICMS themselves; `cst_nao_contrib` for all others. */
  cst: string | null;
  cst_nao_contrib: string | null;
  cst_pis: string | null;
  cst_cofins: string | null;
  cst_ipi: string | null;
}

export type TipoProduto = 'outro' | 'comida' | 'bebida' | 'roupa' | 'calcado' | 'espeto';
export type CondicaoProduto = 'novo' | 'usado';
export type TipoVendaProduto = 'unitario' | 'peso';
export type StatusEstoque = 'Acabou o estoque' | 'Estoque baixo' | 'Estoque adequado';

export interface MovimentoEstoqueCompra {
  motivo: string;
  custo_unitario_centavos: number | null;
  /** yyyy-mm-dd. */
  data_compra: string | null;
}

export interface ProdutoListaPaginada {
  data: Produto[];
  page: number;
  perPage: number;
  total: number;
}

/** How many products of a search there are of each kind. */
export interface ResumoProdutos {
  ativos: number;
  vencidos: number;
  baixo_estoque: number;
}

export interface ProdutoFiltros {
  categoria_id?: string;
  fornecedor_id?: string;
  /** "sem_marca" finds products without a brand. */
  marca_id?: string;
  localizacao_id?: string;
  status?: StatusEstoque | 'em_promocao';
  tamanho?: string;
}

/** A picture beside the main one. */
export interface ImagemProduto {
  id: string;
  url: string;
}

export function normalizeImagemProduto({ id, url }: ImagemProduto): ImagemProduto {
  return { id, url: toAbsoluteAssetUrl(url) };
}

export interface Promocao {
  id: string;
  /** Reais. */
  preco_promocional: number;
  /** Of both times only the day counts. */
  data_inicio: string;
  data_fim: string | null;
  descricao: string | null;
}

export interface PromocaoPayload {
  /** Reais. */
  preco_promocional: number;
  /** yyyy-mm-dd. */
  data_inicio: string;
  data_fim?: string;
  descricao?: string;
}

/** Free units over a rental period. */
export interface DisponibilidadeProduto {
  produto_id: string;
  disponivel: number;
}

/** A product's new price in a bulk change. */
export interface PrecoLoteItem {
  id: string;
  preco_centavos: number;
}

export const PRODUCT_TYPE_OPTIONS: { value: TipoProduto; label: string }[] = [
  { value: 'outro', label: 'Outro' },
  { value: 'comida', label: 'Comida' },
  { value: 'bebida', label: 'Bebida' },
  { value: 'roupa', label: 'Roupa' },
  { value: 'calcado', label: 'Calçado' },
];

export const PRODUCT_CONDITION_OPTIONS: { value: CondicaoProduto; label: string }[] = [
  { value: 'novo', label: 'Novo' },
  { value: 'usado', label: 'Usado' },
];

/** As the server and the local mirror send it: most of it may be absent, and numbers may be text. */
export type ProdutoRecebido = Pick<Produto, SempreRecebido> & {
  [Field in keyof Produto]?: Produto[Field] | (number extends Produto[Field] ? string : never) | null;
};

type SempreRecebido =
  | 'id'
  | 'nome'
  | 'codigo_barras'
  | 'categoria_id'
  | 'categoria'
  | 'tipo_venda'
  | 'descricao'
  | 'fornecedor_id'
  | 'fornecedor_nome'
  | 'data_validade'
  | 'status_produto'
  | 'status_estoque';

export function normalizeProduto(received: ProdutoRecebido): Produto {
  const { grupos_componentes, preco_unitario, preco_unitario_final } = received;
  return {
    id: received.id,
    nome: received.nome,
    tipo_produto: received.tipo_produto || 'outro',
    cor: received.cor || '',
    tamanho: received.tamanho || '',
    codigo: received.codigo || null,
    codigo_barras: received.codigo_barras,
    categoria_id: received.categoria_id,
    categoria: received.categoria,
    marca_id: received.marca_id ?? null,
    marca: received.marca ?? null,
    tipo_venda: received.tipo_venda,
    unidade_medida_id: numberOrNull(received.unidade_medida_id),
    unidade_medida_codigo: received.unidade_medida_codigo || 'un',
    unidade_medida_descricao: received.unidade_medida_descricao || 'Unitario',
    unidade_medida_tipo: received.unidade_medida_tipo || 'unidade',
    localizacao_id: received.localizacao_id ?? null,
    localizacao: received.localizacao ?? null,
    estoque: finiteNumber(received.estoque),
    estoque_minimo: finiteNumber(received.estoque_minimo),
    estoque_alocado: finiteNumber(received.estoque_alocado),
    estoque_reservado: finiteNumber(received.estoque_reservado),
    descricao: received.descricao,
    url_imagem: toAbsoluteAssetUrl(received.url_imagem ?? null),
    fornecedor_id: received.fornecedor_id,
    fornecedor_nome: received.fornecedor_nome,
    data_validade: received.data_validade,
    status_produto: received.status_produto,
    status_estoque: received.status_estoque,
    ativo: received.ativo ?? null,
    condicao: received.condicao ?? null,
    delivery: Boolean(received.delivery),
    produto_destaque_delivery: Boolean(received.produto_destaque_delivery),
    gera_preparo: Boolean(received.gera_preparo),
    destino_preparo: received.destino_preparo || 'cozinha',
    tempo_preparo_minutos: numberOrNull(received.tempo_preparo_minutos),
    preco: finiteNumber(received.preco),
    custo: finiteNumber(received.custo),
    custo_oculto: Boolean(received.custo_oculto),
    preco_atacado: numberOrNull(received.preco_atacado),
    margem: finiteNumber(received.margem),
    margem_atacado: numberOrNull(received.margem_atacado),
    preco_kg: finiteNumber(received.preco_kg),
    preco_final: finiteNumber(received.preco_final),
    peso_kg_final: finiteNumber(received.peso_kg_final),
    quantidade_final: received.quantidade_final == null ? null : Math.trunc(finiteNumber(received.quantidade_final)),
    ...(preco_unitario != null && { preco_unitario: finiteNumber(preco_unitario) }),
    ...(preco_unitario_final != null && { preco_unitario_final: finiteNumber(preco_unitario_final) }),
    cfop: received.cfop === null ? null : received.cfop || '5102',
    ncm: received.ncm ?? null,
    origem: received.origem === null ? null : received.origem || '0',
    csosn: received.csosn === null ? null : received.csosn || '102',
    icms_st_base_retida: numberOrNull(received.icms_st_base_retida),
    icms_st_aliquota: numberOrNull(received.icms_st_aliquota),
    icms_substituto: numberOrNull(received.icms_substituto),
    icms_st_retido: numberOrNull(received.icms_st_retido),
    cst: received.cst ?? null,
    cst_nao_contrib: received.cst_nao_contrib ?? null,
    cst_pis: received.cst_pis ?? null,
    cst_cofins: received.cst_cofins ?? null,
    cst_ipi: received.cst_ipi ?? null,
    promocao: Boolean(received.promocao),
    preco_promocional: numberOrNull(received.preco_promocional),
    desconto_percentual: numberOrNull(received.desconto_percentual),
    promocao_data_inicio: received.promocao_data_inicio ?? null,
    promocao_data_fim: received.promocao_data_fim ?? null,
    promocao_descricao: received.promocao_descricao ?? null,
    visivel_catalogo: Boolean(received.visivel_catalogo),
    visivel_comanda_digital:
      received.visivel_comanda_digital === undefined || Boolean(received.visivel_comanda_digital),
    tem_componentes: Boolean(received.tem_componentes),
    ...(Array.isArray(grupos_componentes) && {
      grupos_componentes: grupos_componentes.map(normalizeProdutoGrupoComponentes),
    }),
  };
}

/** What is sent of a product: a payload, a part of it, or a product as it was read. A form calls the picture `imagem_url`. */
export type ProdutoEnviado = Partial<ProdutoPayload | Produto> & { imagem_url?: string | null };

/** The body that creates a product. */
export function toApiProduto(produto: ProdutoEnviado) {
  const body = toApiProdutoAlterado(produto);
  return {
    ...body,
    preco: body.preco ?? 0,
    custo: body.custo ?? 0,
    margem: body.margem ?? 0,
    produto_destaque_delivery: body.produto_destaque_delivery ?? false,
    gera_preparo: body.gera_preparo ?? false,
    visivel_comanda_digital: body.visivel_comanda_digital ?? true,
    destino_preparo: body.destino_preparo || 'cozinha',
  };
}

/** The body that changes a product. What it leaves out stays as it is. */
export function toApiProdutoAlterado({ imagem_url, ...changes }: ProdutoEnviado) {
  return { ...changes, url_imagem: toRelativeAssetUrl(changes.url_imagem || imagem_url || changes.url_imagem) };
}

function numberOrNull(value: number | string | null | undefined): number | null {
  return leadingNumber(value) ?? null;
}
