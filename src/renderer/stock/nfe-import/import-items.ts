import { apiErrorMessage } from '../../data/api-error.ts';
import { isServerRefusal } from '../../data/network-failure.ts';
import type { Produto } from '../../products/produto-record.ts';
import { buscarProdutoPorId, criarProduto, editarProduto } from '../../products/produtos.ts';
import { listarMovimentosEstoque } from '../movements/movimentos-estoque.ts';
import { newProductBody, productChanges } from './line-bodies.ts';
import { type Figures, figuresOf, lineOutcome } from './line-outcome.ts';
import {
  type ItemNotaEntrada,
  type NotaEntradaXml,
  type OpcoesImportacaoXml,
  purchaseOf,
  roundQuantity,
} from './nota-entrada-record.ts';
import { type WrittenLine, WrittenProducts } from './written-products.ts';

export interface NotaImport {
  nota: NotaEntradaXml | null;
  options: OpcoesImportacaoXml;
  /** The lines that are saved already. */
  written: readonly WrittenLine[];
  /** Lasts from try to try: by line id, the change of stock that an update asked for without getting an answer. */
  unanswered: Map<string, { from: number; to: number }>;
}

export interface ImportProgress {
  written: WrittenLine[];
  errors: string[];
}

/** Writes line after line; one that fails doesn't stop the others. */
export async function importSelectedNotaItems(
  selected: readonly ItemNotaEntrada[],
  importing: NotaImport,
  onProgress: (progress: ImportProgress) => void,
): Promise<ImportProgress> {
  const products = new WrittenProducts(importing.written);
  const progress: ImportProgress = { written: [], errors: [] };
  for (const line of selected) {
    try {
      const written = [...importing.written, ...progress.written];
      const product = await writeLine(line, products.find(line), { ...importing, written });
      products.note(line, product);
      progress.written = [...progress.written, { line, product }];
    } catch (error) {
      progress.errors = [...progress.errors, `${line.descricao}: ${apiErrorMessage(error, 'Erro desconhecido')}`];
    }
    onProgress({ ...progress });
  }
  return progress;
}

async function writeLine(line: ItemNotaEntrada, earlier: Produto | undefined, importing: NotaImport): Promise<Produto> {
  const known = earlier ?? line.produtoExistente;
  // The shop goes on selling during the review.
  const product = known && (await buscarProdutoPorId(known.id));
  const { preco, ...outcome } = lineOutcome(line, importing.options, product && figuresOf(product), Boolean(earlier));
  if (preco === null) throw new Error(`Produto "${line.descricao}" precisa ter uma margem ou preço definido`);

  const figures = { ...outcome, preco };
  if (product) return updateOnce(product, line, figures, importing);
  return createOnce(line, figures, importing.nota);
}

/** A creation that comes again gets its first answer, so what the user changed in the card since is sent after it. */
async function createOnce(line: ItemNotaEntrada, figures: Figures, nota: NotaEntradaXml | null) {
  const product = await criarProduto({ ...newProductBody(line, figures), movimento_estoque: purchaseOf(line, nota) });
  const { preco, margem, categoria_id, fornecedor_id } = productChanges(line, figures, product);
  if (!preco && !categoria_id && !fornecedor_id) return product;
  return editarProduto(product.id, { preco, margem, categoria_id, fornecedor_id });
}

/** An update has no id by which the server would know it again, so the product tells whether a lost one arrived. */
async function updateOnce(product: Produto, line: ItemNotaEntrada, figures: Figures, importing: NotaImport) {
  const changes = productChanges(line, figures, product);
  if (await hasArrived(line, product, importing)) return editarProduto(product.id, { ...changes, estoque: undefined });
  try {
    return await editarProduto(product.id, { ...changes, movimento_estoque: purchaseOf(line, importing.nota) });
  } catch (error) {
    if (isServerRefusal(error) || figures.estoque === product.estoque) throw error;
    importing.unanswered.set(line.id, { from: product.estoque, to: figures.estoque });
    const now = await buscarProdutoPorId(product.id).catch(() => null);
    if (now?.estoque !== figures.estoque) throw error;
    return now;
  }
}

async function hasArrived(line: ItemNotaEntrada, product: Produto, { nota, written, unanswered }: NotaImport) {
  const lost = unanswered.get(line.id);
  if (!lost || product.estoque === lost.from) return false;
  if (product.estoque === lost.to) return true;

  // Something was sold since. The history then has one more such purchase than the saved lines explain.
  const { motivo } = purchaseOf(line, nota);
  const quantity = roundQuantity(Math.abs(lost.to - lost.from));
  const purchases = (await listarMovimentosEstoque(product.id)).filter(
    (movimento) => movimento.motivo === motivo && roundQuantity(Number(movimento.quantidade)) === quantity,
  );
  const explained = written.filter((saved) => saved.product.id === product.id && saved.line.quantidade === quantity);
  return purchases.length > explained.length;
}
