import { expect, test } from 'vitest';
import type { Article } from '../cart/cart-item-record.ts';
import { withArticle } from './new-lines.ts';
import { stockRefusal } from './stock-limit.ts';

const rice: Article = { id: 'arroz', nome: 'Arroz', preco: 10, preco_final: 10, estoque: 5, estoque_reservado: 1 };
const cart = withArticle([], { article: rice, quantity: 3, modalidade: null }, 0);

test.each<[string, Article, number, string | null]>([
  ['the last free unit', rice, 1, null],
  ['one more than is free', rice, 2, '"Arroz" tem 5 em estoque (1 reservado, 3 já na venda).'],
  ['another product', { ...rice, id: 'feijao', nome: 'Feijão' }, 4, null],
  ['a product whose stock nobody knows', { ...rice, estoque: null }, 9, null],
  ['a combo, whose contents are checked before the payment', { ...rice, is_combo: true, estoque: 0 }, 1, null],
])('the stock and %s', (_, article, more, refusal) => {
  expect(stockRefusal(article, more, cart)).toBe(refusal);
});
