/*
 * Runs a small product list through paginateReadModel with the listing options of the product
 * route, and compares the names and the total that remain for each set of parameters.
 */
import { expect, test } from 'vitest';
import { offlineReadModelRoutes } from '../offline-routes.ts';
import { paginateReadModel } from '../read-model-paging.ts';

/**
 * One brand is the number 7 here but is asked for as the text '7', and the product with a null
 * brand answers to sem_marca.
 */
const data = [
  { nome: 'Suco', categoria_id: 'bebidas', marca_id: 7, status_estoque: 'Estoque baixo', promocao: true },
  { nome: 'Água', categoria_id: 'bebidas', marca_id: null, localizacao_id: 'l1', localizacao: 'Geladeira' },
  { nome: 'Camiseta', categoria_id: 'roupas', marca_id: 8, fornecedor_id: 'f1', tamanho: 'M', promocao: false },
];

test.each([
  [{ categoria_id: 'bebidas' }, ['Suco', 'Água']],
  [{ categoria_id: 'bebidas', search: 'agua' }, ['Água']],
  [{ fornecedor_id: 'f1', tamanho: 'M' }, ['Camiseta']],
  [{ fornecedor_id: 'f1', tamanho: 'G' }, []],
  [{ marca_id: '7' }, ['Suco']],
  [{ marca_id: 'sem_marca' }, ['Água']],
  [{ localizacao_id: 'Geladeira' }, ['Água']],
  [{ localizacao_id: 'l1' }, ['Água']],
  [{ status: 'Estoque baixo' }, ['Suco']],
  [{ status: 'em_promocao' }, ['Suco']],
])('without a connection the product list for %o holds %o', (params, names) => {
  // The empty searchFields counts only when the route sets none, as the route's options are spread
  // after it.
  const listing = { searchFields: [], ...offlineReadModelRoutes['/produtos'] };
  expect(paginateReadModel({ data }, listing, params)).toMatchObject({
    data: names.map((nome) => ({ nome })),
    total: names.length,
  });
});
