import { parseMoney } from '../../data/money.ts';
import { leadingNumber } from '../../data/numbers.ts';
import { withoutThousandsPoints } from '../../data/product-units.ts';
import { fieldsWhere } from '../../shell/form/changed-fields.ts';
import type { CheckedForm, FormErrors } from '../../shell/form/use-form.ts';
import type { PreparationStation, UnidadeMedida } from '../cadastros-record.ts';
import { resolvePrepStationCode } from '../product-preparation.ts';
import type { ProdutoPayload } from '../produto-record.ts';
import type { ProductFormState } from './product-form.ts';
import { unitIdOf } from './unit-rules.ts';

export interface ProductFormSetting {
  custoOculto: boolean;
  isFiscalShown: boolean;
  unidades: readonly UnidadeMedida[];
  stations: Pick<PreparationStation, 'codigo'>[];
}

export function checkProduct(
  values: ProductFormState,
  setting: ProductFormSetting,
): CheckedForm<ProductFormState, Partial<ProdutoPayload>> {
  return { body: productBody(values, setting), errors: validateProductForm(values, setting) };
}

/** In the order of the steps: a refused save tells the first one. */
function validateProductForm(
  { nome, categoria_id, custo, preco, ncm }: ProductFormState,
  { custoOculto, isFiscalShown }: ProductFormSetting,
): FormErrors<ProductFormState> {
  return {
    nome: nome.trim() ? null : 'Nome do produto é obrigatório',
    categoria_id: categoria_id ? null : 'Categoria é obrigatória',
    custo: custo === null && !custoOculto ? 'Custo é obrigatório' : null,
    preco: preco === null ? 'Preço de venda é obrigatório' : null,
    ncm: isFiscalShown && ![0, 8].includes(ncm.trim().length) ? WRONG_NCM : null,
  };
}

const WRONG_NCM =
  'NCM deve ter exatamente 8 dígitos (preencha com zeros à direita se precisar, ex: 9107.00.00 → 91070000)';

/** What the type rules out is empty in the form already. */
function productBody(
  values: ProductFormState,
  { custoOculto, unidades, stations }: ProductFormSetting,
): Partial<ProdutoPayload> {
  return {
    nome: values.nome.trim(),
    tipo_produto: values.tipo_produto,
    gera_preparo: values.gera_preparo,
    destino_preparo: values.destino_preparo || resolvePrepStationCode(values.tipo_produto, stations),
    tempo_preparo_minutos: values.gera_preparo ? (leadingNumber(values.tempo_preparo_minutos) ?? null) : null,
    cor: values.cor.trim() || null,
    tamanho: values.tamanho.trim() || null,
    condicao: values.condicao,
    codigo_barras: values.codigo_barras.trim(),
    codigo: values.codigo.trim() || null,
    preco: (values.preco ?? 0) / 100,
    preco_atacado: values.preco_atacado === null ? null : values.preco_atacado / 100,
    ...(!custoOculto && {
      custo: (values.custo ?? 0) / 100,
      margem: parseMoney(values.margem),
      margem_atacado: parseMoney(values.margem_atacado),
    }),
    estoque: quantityOf(values.estoque_atual, values),
    estoque_minimo: quantityOf(values.estoque_minimo, values),
    tipo_venda: values.tipo_venda,
    unidade_medida_id: leadingNumber(unitIdOf(values, unidades)) ?? null,
    descricao: values.descricao.trim(),
    categoria_id: values.categoria_id,
    marca_id: values.marca_id || null,
    fornecedor_id: values.fornecedor_id || null,
    localizacao_id: values.localizacao_id || null,
    data_validade: values.data_validade || null,
    url_imagem: values.imagem_url || null,
    delivery: values.delivery,
    produto_destaque_delivery: values.produto_destaque_delivery,
    visivel_comanda_digital: values.visivel_comanda_digital,
    ...fiscalBody(values),
  };
}

function quantityOf(typed: string, { tipo_venda }: ProductFormState): number {
  return Number(parseMoney(withoutThousandsPoints(typed, { tipo_venda })).toFixed(3));
}

function fiscalBody(values: ProductFormState): Partial<ProdutoPayload> {
  const withheld = (typed: string) => (hasWithheldIcms(values) ? parseMoney(typed) : null);
  return {
    cfop: values.cfop || '5102',
    ncm: values.ncm || null,
    origem: values.origem,
    csosn: values.csosn,
    icms_st_base_retida: withheld(values.icms_st_base_retida),
    icms_st_aliquota: withheld(values.icms_st_aliquota),
    icms_substituto: withheld(values.icms_substituto),
    icms_st_retido: withheld(values.icms_st_retido),
    cst: values.cst || null,
    cst_nao_contrib: values.cst_nao_contrib || null,
    cst_pis: values.cst_pis || null,
    cst_cofins: values.cst_cofins || null,
    cst_ipi: values.cst_ipi || null,
  };
}

/** The codes that the form shows for a product that has none. Without them its note is refused. */
export function missingTaxCodes(
  stored: Pick<ProdutoPayload, 'cfop' | 'origem' | 'csosn'>,
  { cfop, origem, csosn }: Partial<ProdutoPayload>,
): Partial<ProdutoPayload> {
  return fieldsWhere({ cfop, origem, csosn }, (code) => stored[code] === null);
}

/** The supplier has paid the product's ICMS, by tax substitution. */
export function hasWithheldIcms({ csosn }: Pick<ProductFormState, 'csosn'>): boolean {
  return csosn === '500';
}
