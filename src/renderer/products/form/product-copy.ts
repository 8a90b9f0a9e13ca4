import type { Produto } from '../produto-record.ts';

/** What "Duplicar" gives the form: without an id it is saved as a new product. Codes and stock belong to one product alone. */
export function productCopy(produto: Produto): Produto {
  return { ...produto, id: '', codigo: '', codigo_barras: '', estoque: 0 };
}
