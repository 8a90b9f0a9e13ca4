import { queryClient } from '../data/query-client.ts';
import { produtosPosKey } from '../sale/search/search-rows.ts';
import { combosKey } from './combos.ts';
import { componentesProdutoKey, gruposComponentesKey } from './grupos-componentes.ts';
import { produtosKey } from './produtos.ts';
import { servicosKey } from './servicos.ts';

/** After any write to the catalogue or its stock: what is on the screen is read again in the background, the rest when it is next used. */
export function refreshProducts(): void {
  for (const queryKey of catalogueKeys) void queryClient.invalidateQueries({ queryKey });
  // The counter would charge an option's old price until the new one has been read.
  queryClient.removeQueries({ queryKey: componentesProdutoKey, type: 'inactive' });
}

const catalogueKeys = [
  produtosKey,
  produtosPosKey,
  combosKey,
  servicosKey,
  gruposComponentesKey,
  componentesProdutoKey,
];
