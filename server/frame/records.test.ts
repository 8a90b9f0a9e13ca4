/*
 * Checks how Records selects, sorts, numbers and pages, and how it keeps companies apart. Most
 * cases read the four products that `shop` inserts into a new store; the last two kinds of check,
 * on numbering and on foreign ids, build their own.
 */
import { expect, test } from 'vitest';
import { newProduto, produtos } from '../products/records/produtos.ts';
import { recordKind, type StoredRecord } from './record-kind.ts';
import { Store } from './store.ts';

const shop = () => {
  const company = new Store(null).company('mercado');
  // No two prices are alike, so a list of prices tells which records came and in what order.
  for (const [nome, preco, ativo] of [
    ['Óleo de soja', 8, true],
    ['água com gás', 3, true],
    ['Azeite', 30, false],
    ['Água sanitária', 4, true],
  ] as const) {
    company.insert(produtos, newProduto({ nome, preco, ativo, codigo_barras: `789-${preco}` }));
  }
  return company;
};

// Cases without a sort expect the order of insertion, 8, 3, 30, 4: the range from 4 to 8 thus
// gives [8, 4]. In the search, AGUA fits two products, and 7893 leaves the one with the code
// 789-3, so the hyphen must not count.
test.each([
  ['names sort without case and accents', { sort: 'nome' }, [3, 4, 30, 8]],
  ['the highest first', { sort: '-preco' }, [30, 8, 4, 3]],
  ['every searched word counts, in any field', { search: 'AGUA 7893' }, [3]],
  ['a range includes its limits', { where: { preco: { from: 4, to: 8 } } }, [8, 4]],
  ['a list allows each of its values', { where: { preco: [3, 30] } }, [3, 30]],
  ['truth values', { where: { ativo: false } }, [30]],
  [
    'null finds what is absent; undefined is no condition',
    { where: { marca_id: null, preco: undefined } },
    [8, 3, 30, 4],
  ],
] as const)('%s', (_name, selection, prices) => {
  expect(
    shop()
      .list(produtos, selection)
      .map(({ preco }) => preco),
  ).toEqual(prices);
});

test('a searched number counts on after nine', () => {
  // Compared as text, '9' would stand above '10' and the next number would be 10 again.
  const notes = recordKind<StoredRecord & { numero: number }>('notas', { indexes: ['numero'], search: ['numero'] });
  const company = new Store(null).company('mercado');
  for (const numero of [9, 10]) company.insert(notes, { numero });
  expect(company.nextNumber(notes, 'numero')).toBe(11);
});

test('a page holds its part and the total', () => {
  // Three products are active, sorted as 3, 4, 8 by price; the second page of two skips the first
  // two and holds only the oil.
  const { data, ...page } = shop().page(
    produtos,
    { where: { ativo: true }, sort: 'nome' },
    { page: '2', perPage: '2' },
  );
  expect(page).toEqual({ page: 2, perPage: 2, total: 3 });
  expect(data.map(({ nome }) => nome)).toEqual(['Óleo de soja']);
});

test("a company neither sees nor changes another's records, and ids are kept", () => {
  const store = new Store(null);
  const { id } = store.company('mercado').insert(produtos, newProduto({ id: 'da-estacao', nome: 'Sal' }));
  expect(id).toBe('da-estacao');
  expect(store.company('bar').find(produtos, id)).toBeUndefined();
  // Both update and remove first look the record up within their own company, so a foreign id is
  // refused just like an unknown one.
  expect(() => store.company('bar').update(produtos, id, { preco: 1 })).toThrow('Registro não encontrado.');
  expect(() => store.company('bar').remove(produtos, id)).toThrow('Registro não encontrado.');
  // The insert skips a taken id without changing a row, and that count of zero becomes the
  // refusal.
  expect(() => store.company('mercado').insert(produtos, newProduto({ id, nome: 'Sal' }))).toThrow('Já existe');
});
