import { expect, test } from 'vitest';
import type { Produto } from '../produto-record.ts';
import { type ComboLine, comboBalance, itensOf, withLineChanges, withProduct } from './combo-lines.ts';

const line = (produto_id: string, quantidade: string, produto_preco: number): ComboLine => ({
  produto_id,
  quantidade,
  produto_preco,
  produto_nome: produto_id,
  codigo_barras: null,
  url_imagem: null,
});

test('a product that is picked again gets more, at its present regular price', () => {
  const cheese = { id: 'queijo', nome: 'Queijo', preco: 50, preco_final: 45 } as Produto;
  expect(withProduct([line('queijo', '1,5', 40), line('pão', '2', 1)], cheese, 1)).toMatchObject([
    { produto_id: 'queijo', quantidade: '2.5', produto_preco: 50 },
    { produto_id: 'pão', quantidade: '2' },
  ]);
});

test.each([
  ['a discount', [line('a', '1', 10), line('b', '1', 15)], 20, { total: 2500, discount: 500 }],
  ['a profit', [line('a', '0,333', 10)], 4, { total: 333, discount: -67 }],
  ['no difference', [line('a', '1', 0.1), line('b', '1', 0.2)], 0.3, { total: 30, discount: 0 }],
])('a combo with %s', (_what, lines, preco, balance) => {
  expect(comboBalance(lines, preco)).toEqual(balance);
});

test('lines without a quantity are neither counted nor saved', () => {
  const lines = [...['0', 'abc', '', '-1'].map((typed) => line(typed || 'vazio', typed, 9)), line('a', '2,5', 2)];
  expect(comboBalance(lines, 0).total).toBe(500);
  expect(itensOf(lines)).toEqual([{ produto_id: 'a', quantidade: 2.5 }]);
});

test('what others changed of a combo meanwhile stays', () => {
  const before = [line('a', '1', 1), line('b', '1', 1), line('c', '1', 1), line('d', '1', 1)];
  const [a, b] = before;
  const typed = [a, b, line('c', '5', 1), line('meu', '1', 1)] as ComboLine[];
  const now = [line('a', '2', 1), line('c', '1', 1), line('d', '1', 1), line('deles', '1', 1)];
  const merged = withLineChanges(now, before, typed).map(({ produto_id, quantidade }) => produto_id + quantidade);
  expect(merged).toEqual(['a2', 'c5', 'meu1', 'deles1']);
});
