import { isAxiosError } from 'axios';
import { newId } from '../../data/new-id.ts';
import { sixAtATime } from '../../data/six-at-a-time.ts';
import { isBarcode } from '../../products/barcode-rules.ts';
import type { Produto } from '../../products/produto-record.ts';
import { buscarProdutoPorCodigoBarras, listarProdutos } from '../../products/produtos.ts';
import {
  barcodesConflict,
  type ItemNotaEntrada,
  type ItemNotaLido,
  linkTo,
  normalizeMatchText,
} from './nota-entrada-record.ts';

/** A read that fails fails the whole: its line would count as new, and the import would create the product again. */
export async function matchNotaItems(items: readonly ItemNotaLido[]): Promise<ItemNotaEntrada[]> {
  const firstPage = await listarProdutos();
  return sixAtATime(items, async (item) => ({ ...item, id: newId(), ...linkTo(await productOf(item, firstPage)) }));
}

/** The supplier's code may mean another product here, so one of the same name goes before it. */
async function productOf(item: ItemNotaLido, firstPage: Produto[]): Promise<Produto | null> {
  return (
    (await byBarcode(item, firstPage)) ??
    byText(item, item.descricao, 'nome', firstPage) ??
    byText(item, item.descricao, 'nome', (await listarProdutos(item.descricao).catch(noneIfNotFound)) ?? []) ??
    byText(item, item.codigo, 'codigo', firstPage) ??
    null
  );
}

async function byBarcode({ ean }: ItemNotaLido, firstPage: Produto[]): Promise<Produto | undefined> {
  if (!ean) return undefined;
  const hasBarcode = ({ codigo_barras }: Produto) => isBarcode(ean, codigo_barras);
  const found = firstPage.find(hasBarcode) ?? (await buscarProdutoPorCodigoBarras(ean).catch(noneIfNotFound));
  // The server's look-up also answers to internal codes and scale labels.
  return found && hasBarcode(found) ? found : undefined;
}

function byText(item: ItemNotaLido, text: string, field: 'codigo' | 'nome', products: Produto[]): Produto | undefined {
  const wanted = normalizeMatchText(text);
  if (!wanted) return undefined;
  return products.find((product) => !barcodesConflict(item, product) && normalizeMatchText(product[field]) === wanted);
}

function noneIfNotFound(error: unknown): null {
  if (isAxiosError(error) && error.response?.status === 404) return null;
  throw error;
}
