import { isAxiosError } from 'axios';
import { groupById } from '../../data/group-by-id.ts';
import { newId } from '../../data/new-id.ts';
import { sixAtATime } from '../../data/six-at-a-time.ts';
import { isBarcode } from '../../products/barcode-rules.ts';
import { loadAllProducts } from '../../products/list/load-all-products.ts';
import type { Produto } from '../../products/produto-record.ts';
import { buscarProdutoPorCodigoBarras, listarProdutosPaginado } from '../../products/produtos.ts';
import {
  barcodesConflict,
  type ItemNotaEntrada,
  type ItemNotaLido,
  isSameText,
  linkTo,
  normalizeMatchText,
} from './nota-entrada-record.ts';

/** A read that fails fails the whole: its line would count as new, and the import would create the product again. */
export async function matchNotaItems(items: readonly ItemNotaLido[]): Promise<ItemNotaEntrada[]> {
  const { data, total } = await listarProdutosPaginado('', 1, 200);
  const isAll = total > 0 && data.length >= total;
  let all: Promise<Produto[]> | undefined;
  const known: KnownProducts = {
    products: data,
    isAll,
    loadAll: () => {
      all ??= isAll ? Promise.resolve(data) : loadAllProducts('', {});
      return all;
    },
  };
  const named = groupById(items, ({ descricao }) => normalizeMatchText(descricao));
  return sixAtATime(await withoutSharedBarcodes(items, known), async (read) => {
    const item = await underItsBarcode(read, known);
    const hasNamesake = (named.get(normalizeMatchText(item.descricao)) ?? []).length > 1;
    return { ...item, id: newId(), ...(await linkOf(item, hasNamesake, known)) };
  });
}

/** Links the lines whose products were created since the note was read, perhaps from the same note at another station. */
export async function matchNewLines(lines: readonly ItemNotaEntrada[]): Promise<ItemNotaEntrada[]> {
  const fresh = lines.filter(({ produtoExistente }) => !produtoExistente);
  const matched = fresh.length > 0 ? await matchNotaItems(fresh) : [];
  const products = new Map(fresh.map(({ id }, place) => [id, matched[place]?.produtoExistente ?? null]));
  return lines.map((line) => ({ ...line, produtoExistente: products.get(line.id) ?? line.produtoExistente }));
}

/** The first products of the shop; a small one has no others to ask the server for. */
interface KnownProducts {
  products: Produto[];
  isAll: boolean;
  /** Reads the whole shop once, for all lines: a search for the code "12" would find half of it each time. */
  loadAll: () => Promise<Produto[]>;
}

/** Small makers print one barcode for all sizes of a shirt. Unless the shop has one article for them all, it names none of them. */
async function withoutSharedBarcodes(items: readonly ItemNotaLido[], known: KnownProducts): Promise<ItemNotaLido[]> {
  const shared = [...groupById(items, ({ ean }) => ean).values()].flatMap(([first, ...others]) =>
    first?.ean && others.some(({ descricao }) => !isSameText(descricao, first.descricao)) ? first : [],
  );
  const nameless = await sixAtATime(shared, async (line) => {
    const article = await byBarcode(line, known);
    const isOneSize = items.some(({ ean, descricao }) => ean === line.ean && isSameText(descricao, article?.nome));
    return article && !isOneSize ? null : line.ean;
  });
  return items.map((item) => {
    const { ean, tributavel } = item;
    if (!nameless.includes(ean)) return item;
    const ofPiece = tributavel?.ean === ean ? { ...tributavel, ean: '' } : tributavel;
    return { ...item, ean: '', eanRepetido: true, tributavel: ofPiece };
  });
}

/**
 * The supplier's code may mean another product here, so the name goes before it. Where several fit, the user decides.
 * `hasNamesake`: the note has another line of this name, perhaps another size.
 */
async function linkOf(item: ItemNotaLido, hasNamesake: boolean, known: KnownProducts) {
  const labelled = await byBarcode(item, known);
  if (labelled && isSameText(labelled.nome, item.descricao)) return linkTo(labelled);

  const hasCode = ({ codigo }: Produto) => isSameText(codigo, item.codigo);
  const namesakes = (await productsNamed(item.descricao, known)).filter((namesake) => mayBe(item, namesake));
  const twins = namesakes.filter(hasCode);
  // The barcode of all sizes may stand on one that came alone.
  if (labelled || twins.length > 0) return linkTo(onlyOne(twins) ?? labelled ?? null);
  if (namesakes.length > 0) {
    const namesake = onlyOne(namesakes);
    return linkTo(namesake, hasNamesake && namesake?.codigo && item.codigo ? 'nome' : undefined);
  }
  if (!normalizeMatchText(item.codigo)) return linkTo(null);
  return linkTo(onlyOne((await known.loadAll()).filter((other) => mayBe(item, other) && hasCode(other))), 'codigo');
}

async function productsNamed(name: string, { products, isAll }: KnownProducts): Promise<Produto[]> {
  const searched = isAll ? null : await loadAllProducts(name, {}).catch(noneIfNotFound);
  const byId = new Map([...products, ...(searched ?? [])].map((product) => [product.id, product]));
  return [...byId.values()].filter(({ nome }) => isSameText(nome, name));
}

function mayBe(item: ItemNotaLido, product: Produto): boolean {
  return !barcodesConflict(item, product) && !item.recusados?.some(({ id }) => id === product.id);
}

function onlyOne(products: readonly Produto[]): Produto | null {
  return products.length === 1 ? (products[0] ?? null) : null;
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

async function byBarcode(item: ItemNotaLido, { products, isAll }: KnownProducts): Promise<Produto | undefined> {
  const { ean } = item;
  if (!ean) return undefined;
  const hasBarcode = (product: Produto) => isBarcode(ean, product.codigo_barras) && mayBe(item, product);
  const listed = products.find(hasBarcode);
  if (listed || isAll) return listed;
  const found = await buscarProdutoPorCodigoBarras(ean).catch(noneIfNotFound);
  // The server's look-up also answers to internal codes and scale labels.
  return found && hasBarcode(found) ? found : undefined;
}

export function noneIfNotFound(error: unknown): null {
  if (isAxiosError(error) && error.response?.status === 404) return null;
  throw error;
}
