import type { Produto } from '../../products/produto-record.ts';
import { barcodesConflict, type ItemNotaEntrada, normalizeMatchText } from './nota-entrada-record.ts';

/** A line that was saved, and its product as the server answered. */
export interface WrittenLine {
  line: ItemNotaEntrada;
  product: Produto;
}

/** The products of a note's earlier lines. A note may bring one product on several lines, a new one too. */
export class WrittenProducts<Product extends Pick<Produto, 'codigo_barras'> & { id?: string }> {
  readonly #byName = new Map<string, { product: Product }>();

  constructor(written: readonly { line: ItemNotaEntrada; product: Product }[]) {
    for (const { line, product } of written) this.note(line, product);
  }

  find(line: ItemNotaEntrada): Product | undefined {
    return this.#entryOf(line)?.product;
  }

  note(line: ItemNotaEntrada, product: Product): void {
    const entry = this.#entryOf(line) ?? { product };
    entry.product = product;
    for (const name of namesOf(line)) this.#byName.set(name, entry);
    if (product.id) this.#byName.set(product.id, entry);
  }

  #entryOf(line: ItemNotaEntrada) {
    return namesOf(line)
      .map((name) => this.#byName.get(name))
      .find((entry) => entry && (line.produtoExistente || !barcodesConflict(line, entry.product)));
  }
}

function namesOf({ produtoExistente, ean, codigo, descricao }: ItemNotaEntrada): string[] {
  if (produtoExistente) return [produtoExistente.id];
  const codeAndName = `${normalizeMatchText(codigo)}\n${normalizeMatchText(descricao)}`;
  return ean ? [ean, codeAndName] : [codeAndName];
}
