import { expect, test } from 'vitest';
import { catalogPrice, groupProductsByCategory, type ProdutoCatalogo, slugifyCatalog } from './catalogo-record.ts';

const produto = (fields: Partial<ProdutoCatalogo>) => ({ preco: 50, preco_final: 50, ...fields }) as ProdutoCatalogo;

test.each([
  ['Loja da Conceição', 'loja-da-conceicao'],
  ['Café & Cia', 'cafe-cia'],
  [' minha - loja ', 'minha-loja'],
  ['-minha--', '-minha-'],
  ['../?#%', ''],
])('the link of "%s" ends in "%s"', (typed, slug) => {
  expect(slugifyCatalog(typed)).toBe(slug);
});

test('categories keep the order in which they are met', () => {
  const produtos = ['B', null, 'A', 'B', ''].map((categoria, id) => produto({ id: String(id), categoria }));
  const groups = groupProductsByCategory(produtos);
  expect(groups.map(({ categoria, produtos }) => [categoria, ...produtos.map(({ id }) => id)])).toEqual([
    ['B', '0', '3'],
    ['Sem categoria', '1', '4'],
    ['A', '2'],
  ]);
});

test.each([
  [
    { promocao: true, preco_promocional: 40, desconto_percentual: 20 },
    { price: 40, before: 50, percentOff: 20 },
  ],
  [
    { promocao: true, preco_promocional: 40, desconto_percentual: 0 },
    { price: 40, before: 50 },
  ],
  [{ promocao: true, preco_promocional: null, preco_final: 45 }, { price: 45 }],
  [{ promocao: false, preco_promocional: 40, preco_final: 0 }, { price: 50 }],
])('a product with %o is offered at %o', (fields, offer) => {
  expect(catalogPrice(produto(fields))).toEqual(offer);
});
