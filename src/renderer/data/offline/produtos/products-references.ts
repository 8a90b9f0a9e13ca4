/*
 * Turns the ids on a product into the names that are stored with it, and tells whether an edit
 * changes one of those ids, so that the lookups can be skipped when none differs. Category,
 * supplier, place and unit are looked up in their tables, while the brand's name comes from the
 * stored product list.
 */
import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import { findById, idText, readTableSafe, sameId } from '../local-rows.ts';
import { listOf } from '../read-model-paging.ts';
import { productList, readReadModel } from '../read-models.ts';

type ProductFields = Readonly<Record<string, unknown>>;

/** Whether a change names another category, brand, supplier, place or unit than the product has. */
export function hasOtherReferences(stored: ProductFields, changes: ProductFields): boolean {
  // A field that the change leaves out counts as unchanged. Ids are compared as text, so 2 and '2'
  // are the same.
  return references.some((field) => field in changes && idText(changes[field]) !== idText(stored[field]));
}

const references = ['categoria_id', 'marca_id', 'fornecedor_id', 'localizacao_id', 'unidade_medida_id'];

/** What a product's category, brand, supplier, place and unit are called. */
export async function referenceNames(
  bridge: TolvarinBridge,
  companyId: string,
  { categoria_id, marca_id, fornecedor_id, localizacao_id, unidade_medida_id, tipo_venda }: ProductFields,
): Promise<ProductFields> {
  const [categorias, fornecedores, localizacoes, unidades] = await Promise.all([
    readTableSafe(bridge, 'categorias', companyId),
    readTableSafe(bridge, 'fornecedores', companyId),
    readTableSafe(bridge, 'localizacoes', companyId),
    readTableSafe(bridge, 'unidades_medida'),
  ]);
  // An id that finds no unit falls back on the kilogram for goods sold by weight and on the piece
  // for the rest, so the unit's fields can be read below without a check.
  const unidade = findById(unidades, unidade_medida_id) ?? (tipo_venda === 'peso' ? kilogram : piece);
  return {
    categoria: findById(categorias, categoria_id)?.descricao ?? null,
    marca: marca_id ? await brandName(bridge, companyId, marca_id) : null,
    fornecedor_nome: findById(fornecedores, fornecedor_id)?.nome ?? null,
    localizacao: findById(localizacoes, localizacao_id)?.nome ?? null,
    unidade_medida_codigo: unidade.codigo,
    unidade_medida_descricao: unidade.descricao,
    unidade_medida_tipo: unidade.tipo,
  };
}

/**
 * Borrows the name from the first listed product that has both this brand id and a brand name.
 * Where none does, the result is null.
 */
async function brandName(bridge: TolvarinBridge, companyId: string, marcaId: unknown): Promise<unknown> {
  const products = listOf(await readReadModel(bridge, companyId, productList));
  return products.find(({ marca_id, marca }) => marca && sameId(marca_id, marcaId))?.marca ?? null;
}

const kilogram = { codigo: 'kg', descricao: 'Quilograma', tipo: 'peso' };
const piece = { codigo: 'un', descricao: 'Unitario', tipo: 'unidade' };
