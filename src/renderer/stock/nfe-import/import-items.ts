import { apiErrorMessage } from '../../data/api-error.ts';
import { isServerRefusal, isUnanswered } from '../../data/network-failure.ts';
import { queryClient } from '../../data/query-client.ts';
import type { Produto, ProdutoPayload } from '../../products/produto-record.ts';
import {
  buscarProdutoPorCodigoBarras,
  buscarProdutoPorId,
  criarProduto,
  editarProduto,
} from '../../products/produtos.ts';
import { unidadesMedidaQuery } from '../../products/unidades-medida.ts';
import { unitCoded } from '../sheet-import/sheet-rows.ts';
import { newProductBody, productChanges, purchaseOf } from './line-bodies.ts';
import { type Figures, figuresOf, lineOutcome } from './line-outcome.ts';
import { arrivalOf } from './line-units.ts';
import { noneIfNotFound } from './match-items.ts';
import type { ItemNotaEntrada, NotaEntradaXml, OpcoesImportacaoXml } from './nota-entrada-record.ts';
import { type WrittenLine, WrittenProducts } from './written-products.ts';

export interface NotaImport {
  nota: NotaEntradaXml | null;
  options: OpcoesImportacaoXml;
  /** The lines that an earlier import has brought. */
  arrived: readonly ItemNotaEntrada[];
  /** The lines that are saved already. */
  written: readonly WrittenLine[];
  /** Lasts from try to try: by line id, the stock from which an update without an answer counted. */
  stockRead: Map<string, number>;
}

export interface ImportProgress {
  written: WrittenLine[];
  errors: string[];
}

/**
 * Writes line after line; one that fails doesn't stop the others. Only further lines of a product wait for one that may have
 * arrived: they would create the product again, or replace what arrived.
 */
export async function importSelectedNotaItems(
  selected: readonly ItemNotaEntrada[],
  importing: NotaImport,
  onProgress: (progress: ImportProgress) => void,
): Promise<ImportProgress> {
  const products = new WrittenProducts(importing.written);
  const unanswered = new WrittenProducts<Pick<Produto, 'codigo_barras'>>([]);
  const linked = [...importing.arrived, ...selected].flatMap((line) =>
    line.produtoExistente ? { line, product: line.produtoExistente } : [],
  );
  const progress: ImportProgress = { written: [], errors: [] };
  for (const line of selected) {
    try {
      if (unanswered.find(line)) throw new Error('Espera a linha anterior do mesmo produto. Importe as duas de novo.');
      const brought = [...linked, ...importing.written, ...progress.written];
      const product = await writeLine(line, products.find(line), brought, importing);
      products.note(line, product);
      progress.written = [...progress.written, { line, product }];
    } catch (error) {
      if (isUnanswered(error)) unanswered.note(line, { codigo_barras: line.ean });
      progress.errors = [...progress.errors, `${line.descricao}: ${apiErrorMessage(error, 'Erro desconhecido')}`];
    }
    onProgress({ ...progress });
  }
  return progress;
}

/** `brought`: the note's lines whose products the shop has by now. */
async function writeLine(
  line: ItemNotaEntrada,
  earlier: Produto | undefined,
  brought: readonly WrittenLine[],
  importing: NotaImport,
): Promise<Produto> {
  const known = earlier ?? line.produtoExistente;
  // The shop goes on selling during the review.
  const product = known && (await buscarProdutoPorId(known.id));
  const before = product && figuresOf(product);
  if (before) before.estoque = importing.stockRead.get(line.id) ?? before.estoque;
  const { preco, ...outcome } = lineOutcome(line, importing.options, before, Boolean(earlier));
  if (preco === null) throw new Error(`Produto "${line.descricao}" precisa ter uma margem ou preço definido`);

  const figures = { ...outcome, preco };
  const coded = product?.codigo ? line : await withFreeCode(line, brought);
  if (product) return updateProduct(product, coded, figures, importing);
  return createOnce(coded, figures, importing.nota);
}

/** The supplier's code may be that of other goods here, which the counter finds by it. The sizes on one note share theirs. */
async function withFreeCode(line: ItemNotaEntrada, brought: readonly WrittenLine[]): Promise<ItemNotaEntrada> {
  const { codigo } = line;
  const holder = codigo && (await buscarProdutoPorCodigoBarras(codigo).catch(noneIfNotFound));
  const isFree = !holder || brought.some((other) => other.line.codigo === codigo && other.product.id === holder.id);
  return isFree ? line : { ...line, codigo: '' };
}

/** A creation that comes again gets its first answer, so what the user changed in the card since is sent after it. */
async function createOnce(line: ItemNotaEntrada, figures: Figures, nota: NotaEntradaXml | null) {
  const product = await criarProduto({
    ...newProductBody(line, figures),
    ...(await unitFields(arrivalOf(line).unidade)),
    movimento_estoque: purchaseOf(line, nota),
  });
  const { custo, estoque, preco, margem, categoria_id, fornecedor_id } = productChanges(line, figures, product);
  const recount = estoque !== product.estoque && {
    custo,
    estoque,
    ajuste_estoque: { id: line.id, lido: product.estoque },
  };
  if (!recount && !preco && !categoria_id && !fornecedor_id) return product;
  return editarProduto(product.id, { preco, margem, categoria_id, fornecedor_id, ...recount });
}

async function unitFields(code: string): Promise<Partial<ProdutoPayload>> {
  if (code === 'un') return {};
  const units = await queryClient.ensureQueryData(unidadesMedidaQuery());
  return { ...(code === 'kg' && { tipo_venda: 'peso' }), unidade_medida_id: unitCoded(units, code)?.id ?? null };
}

/** The line's id marks the change of stock, so an update that comes again after a lost answer adds nothing. */
async function updateProduct(product: Produto, line: ItemNotaEntrada, figures: Figures, importing: NotaImport) {
  const { nota, stockRead } = importing;
  const lido = stockRead.get(line.id);
  stockRead.set(line.id, lido ?? product.estoque);
  try {
    return await editarProduto(product.id, {
      ...productChanges(line, figures, product),
      ajuste_estoque: { id: line.id, lido: lido ?? product.estoque },
      movimento_estoque: purchaseOf(line, nota),
    });
  } catch (error) {
    if (lido === undefined && isServerRefusal(error)) stockRead.delete(line.id);
    throw error;
  }
}
