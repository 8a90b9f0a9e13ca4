import { parseDateValue } from '../../data/dates.ts';
import { formatDecimal2, toCentavos } from '../../data/money.ts';
import { formatTrimmedDecimal } from '../../data/numbers.ts';
import { marginText } from '../margin-rules.ts';
import type { CondicaoProduto, Produto, TipoProduto, TipoVendaProduto } from '../produto-record.ts';
import { emptiedByType } from './type-rules.ts';

export type ProductFormState = typeof PRODUCT_FORM_DEFAULTS;

export const PRODUCT_FORM_DEFAULTS = {
  nome: '',
  tipo_produto: 'outro' as TipoProduto,
  gera_preparo: false,
  destino_preparo: 'cozinha',
  tempo_preparo_minutos: '',
  cor: '',
  tamanho: '',
  condicao: 'novo' as CondicaoProduto,
  codigo_barras: '',
  codigo: '',
  /** Cost and prices are centavos, null while their field is empty. */
  custo: null as number | null,
  preco: null as number | null,
  preco_atacado: null as number | null,
  margem: '',
  margem_atacado: '',
  estoque_atual: '',
  estoque_minimo: '',
  tipo_venda: 'unitario' as TipoVendaProduto,
  /** Empty stands for the usual unit of `tipo_venda`, so the form needn't wait for the list of units. */
  unidade_medida_id: '',
  descricao: '',
  categoria_id: '',
  marca_id: '',
  fornecedor_id: '',
  localizacao_id: '',
  data_validade: '',
  imagem_url: '',
  delivery: false,
  produto_destaque_delivery: false,
  visivel_comanda_digital: true,
  cfop: '5102',
  ncm: '',
  origem: '0',
  csosn: '102',
  icms_st_base_retida: '',
  icms_st_aliquota: '',
  icms_substituto: '',
  icms_st_retido: '',
  cst: '',
  cst_nao_contrib: '',
  cst_pis: '',
  cst_cofins: '',
  cst_ipi: '',
};

/** `withoutCost` is for a user who may not see the product's cost; the margins would give it away. */
export function fillProductForm(produto: Produto, { withoutCost = false } = {}): ProductFormState {
  const custo = toCentavos(produto.custo) || null;
  // Options may make the whole price of a stored product; a copy is asked for its own.
  const preco = toCentavos(produto.preco) || (produto.id ? 0 : null);
  const preco_atacado = toCentavos(produto.preco_atacado) || null;
  return {
    nome: produto.nome ?? '',
    tipo_produto: produto.tipo_produto,
    gera_preparo: produto.gera_preparo,
    destino_preparo: produto.destino_preparo,
    tempo_preparo_minutos: String(produto.tempo_preparo_minutos ?? ''),
    cor: produto.cor,
    tamanho: produto.tamanho,
    condicao: produto.condicao === 'usado' ? 'usado' : 'novo',
    codigo_barras: produto.codigo_barras ?? '',
    codigo: produto.codigo ?? '',
    custo,
    preco,
    preco_atacado,
    // The stored margins are what the prices were meant to bring; a supplier's new cost leaves another one.
    margem: marginText(preco, custo),
    margem_atacado: marginText(preco_atacado, custo),
    estoque_atual: quantityText(produto.estoque),
    estoque_minimo: quantityText(produto.estoque_minimo),
    tipo_venda: produto.tipo_venda ?? 'unitario',
    unidade_medida_id: String(produto.unidade_medida_id ?? ''),
    descricao: produto.descricao ?? '',
    categoria_id: produto.categoria_id ?? '',
    marca_id: produto.marca_id ?? '',
    fornecedor_id: produto.fornecedor_id ?? '',
    localizacao_id: produto.localizacao_id ?? '',
    data_validade: dayOf(produto.data_validade ?? ''),
    imagem_url: produto.url_imagem ?? '',
    delivery: produto.delivery,
    produto_destaque_delivery: produto.produto_destaque_delivery,
    visivel_comanda_digital: produto.visivel_comanda_digital,
    cfop: produto.cfop ?? PRODUCT_FORM_DEFAULTS.cfop,
    ncm: produto.ncm ?? '',
    origem: produto.origem ?? PRODUCT_FORM_DEFAULTS.origem,
    csosn: produto.csosn ?? PRODUCT_FORM_DEFAULTS.csosn,
    icms_st_base_retida: taxText(produto.icms_st_base_retida),
    icms_st_aliquota: taxText(produto.icms_st_aliquota),
    icms_substituto: taxText(produto.icms_substituto),
    icms_st_retido: taxText(produto.icms_st_retido),
    cst: produto.cst ?? '',
    cst_nao_contrib: produto.cst_nao_contrib ?? '',
    cst_pis: produto.cst_pis ?? '',
    cst_cofins: produto.cst_cofins ?? '',
    cst_ipi: produto.cst_ipi ?? '',
    ...emptiedByType(produto.tipo_produto),
    ...(withoutCost && { custo: null, margem: '', margem_atacado: '' }),
  };
}

function quantityText(quantity: number): string {
  return quantity ? formatTrimmedDecimal(Number(quantity.toFixed(3))) : '';
}

function dayOf(date: string): string {
  if (/^\d{4}-\d\d-\d\d$/.test(date)) return date;
  return parseDateValue(date)?.toISOString().slice(0, 10) ?? '';
}

function taxText(value: number | null): string {
  return value === null ? '' : formatDecimal2(value);
}
