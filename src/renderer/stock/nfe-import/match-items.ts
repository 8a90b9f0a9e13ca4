import { isAxiosError } from 'axios';
import { newId } from '../../data/new-id.ts';
import { searchKey } from '../../data/search-text.ts';
import { sixAtATime } from '../../data/six-at-a-time.ts';
import { isBarcode } from '../../products/barcode-rules.ts';
import type { Produto } from '../../products/produto-record.ts';
import { buscarProdutoPorCodigoBarras, listarProdutos, listarProdutosPaginado } from '../../products/produtos.ts';
import { usableCode } from './line-bodies.ts';
import {
  barcodesConflict,
  type ItemNotaEntrada,
  type ItemNotaLido,
  linkTo,
  normalizeMatchText,
} from './nota-entrada-record.ts';

/** A read that fails fails the whole: its line would count as new, and the import would create the product again. */
export async function matchNotaItems(items: readonly ItemNotaLido[]): Promise<ItemNotaEntrada[]> {
  const { data, total } = await listarProdutosPaginado('', 1, 200);
  const known = { products: data, isAll: total > 0 && data.length >= total };
  return sixAtATime(items, async (read) => {
    const item = await underItsBarcode(read, known);
    const product = await productOf(item, known);
    return { ...item, id: newId(), ...linkTo(product, product !== null && seemsAnother(item, product)) };
  });
}

/** Links the lines whose products were created since the note was read, perhaps from the same note at another station. */
export async function matchNewLines(lines: readonly ItemNotaEntrada[]): Promise<ItemNotaEntrada[]> {
  const fresh = lines.filter(({ produtoExistente }) => !produtoExistente);
  const searched = fresh.map((line) => ({ ...line, codigo: usableCode(line) ?? '' }));
  const matched = fresh.length > 0 ? await matchNotaItems(searched) : [];
  const products = new Map(fresh.map(({ id }, place) => [id, matched[place]?.produtoExistente ?? null]));
  return lines.map((line) => ({ ...line, produtoExistente: products.get(line.id) ?? line.produtoExistente }));
}

/** Neither the barcode nor a word of the name is the same. */
function seemsAnother({ ean, descricao }: ItemNotaLido, { codigo_barras, nome }: Produto): boolean {
  const named = new Set(wordsOf(nome));
  return !isBarcode(ean, codigo_barras) && !wordsOf(descricao).some((word) => named.has(word));
}

const wordsOf = (name: string) => searchKey(name).match(/[a-z]{3,}/g) ?? [];

/** The first products of the shop; a small one has no others to ask the server for. */
interface KnownProducts {
  products: Produto[];
  isAll: boolean;
}

/** The supplier's code may mean another product here, so one of the same name goes before it. */
async function productOf(item: ItemNotaLido, { products, isAll }: KnownProducts): Promise<Produto | null> {
  const searched = async () => (isAll ? null : await listarProdutos(item.descricao).catch(noneIfNotFound)) ?? [];
  return (
    (await byBarcode(item, { products, isAll })) ??
    byText(item, item.descricao, 'nome', products) ??
    byText(item, item.descricao, 'nome', await searched()) ??
    byText(item, item.codigo, 'codigo', products) ??
    null
  );
}

/** The piece's barcode goes before its package's, unless the shop sells the package itself. */
async function underItsBarcode(item: ItemNotaLido, known: KnownProducts): Promise<ItemNotaLido> {
  const { tributavel } = item;
  if (!tributavel?.ean || tributavel.ean === item.ean) return item;
  if (await byBarcode(item, known)) return { ...item, tributavel: undefined };
  const asPiece = { ...item, ean: tributavel.ean };
  const isPiece = !item.ean || tributavel.quantidade > item.quantidade || (await byBarcode(asPiece, known));
  return isPiece ? asPiece : item;
}

async function byBarcode({ ean }: ItemNotaLido, { products, isAll }: KnownProducts): Promise<Produto | undefined> {
  if (!ean) return undefined;
  const hasBarcode = ({ codigo_barras }: Produto) => isBarcode(ean, codigo_barras);
  const listed = products.find(hasBarcode);
  if (listed || isAll) return listed;
  const found = await buscarProdutoPorCodigoBarras(ean).catch(noneIfNotFound);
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
