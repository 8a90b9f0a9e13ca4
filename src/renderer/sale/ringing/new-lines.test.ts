import { expect, test } from 'vitest';
import type { Article, CartItem } from '../cart/cart-item-record.ts';
import { hasWholesalePrice, withWeight } from './article-price.ts';
import { type RungArticle, withArticle } from './new-lines.ts';

const milk: Article = { id: 'milk', nome: 'Leite', preco: 16, preco_final: 15, preco_atacado: 12 };
const promoted: Article = { ...milk, promocao: true, preco_final: 11 };
const ham: Article = { ...milk, id: 'ham', preco: 39.9, preco_final: 34.9, preco_kg: 34.9, tipo_venda: 'peso' };
const counted: Article = { ...milk, quantidade_final: 5, preco_final: 75, preco_unitario_final: 15 };
const service: Article = { id: 'servico:1', nome: 'Entrega', preco: 8, is_servico: true, servico_id: '1' };
const combo: Article = { id: 'combo:1', nome: 'Café', preco_final: 27.9, is_combo: true, combo_id: '1' };
const egg = { grupo_id: 'g', grupo_nome: 'Adicionais', nome: 'Ovo', preco_adicional_centavos: 250 };
const options = { componentes: [egg], extraCentavos: 250 };

type Rung = Partial<RungArticle> & Pick<RungArticle, 'article'>;

function ring(items: CartItem[], ...articles: Rung[]): CartItem[] {
  return articles.reduce((cart, rung) => withArticle(cart, { quantity: 1, modalidade: null, ...rung }, 7), items);
}

test.each<[string, Rung, Partial<CartItem>]>([
  ['at its promotion', { article: milk, modalidade: 'varejo' }, { productId: 'milk', unitPrice: 15 }],
  ['wholesale', { article: milk, modalidade: 'atacado', quantity: 3 }, { unitPrice: 12, total: 36 }],
  ['wholesale, though a promotion is below it', { article: promoted, modalidade: 'atacado' }, { unitPrice: 12 }],
  ['without a wholesale price', { article: { ...milk, preco_atacado: 0 }, modalidade: 'atacado' }, { total: 15 }],
  ['in whole centavos', { article: { ...milk, preco_final: 1.1 }, quantity: 3 }, { total: 3.3 }],
  ['counted on a label', { article: counted, quantity: 5 }, { unitPrice: 15, total: 75 }],
  ['a service', { article: service }, { productId: 'servico:1', servicoId: '1', tipo: 'servico', total: 8 }],
  ['a combo', { article: combo }, { productId: 'combo:1', comboId: '1', total: 27.9 }],
  [
    'weighed, never wholesale',
    { article: withWeight(ham, 0.35), modalidade: 'atacado' },
    { productId: 'ham_7', produtoId: 'ham', quantity: 0.35, unitPrice: 34.9, total: 12.22 },
  ],
  ['weighed, made offline', { article: withWeight({ ...ham, preco_kg: 0 }, 0.5) }, { unitPrice: 34.9, total: 17.45 }],
  [
    'with options',
    { article: milk, modalidade: 'atacado', quantity: 2, options },
    { productId: 'milk_7', produtoId: 'milk', unitPrice: 14.5, total: 29, componentes: [egg] },
  ],
  [
    'weighed with options',
    { article: withWeight(ham, 0.5), options },
    { quantity: 0.5, unitPrice: 34.9, total: 19.95, extraCentavos: 250 },
  ],
])('a new line: %s', (_what, rung, line) => {
  expect(ring([], rung)).toMatchObject([{ discount: 0, ...line }]);
});

test('like joins like; what is weighed or has options stays apart, under keys of its own', () => {
  const each = [milk, service, combo, withWeight(ham, 1)].map((article): Rung => ({ article }));
  const cart = ring([], ...each, ...each, { article: milk, options });
  expect(cart.map(({ productId, quantity }) => `${quantity} ${productId}`)).toEqual([
    '2 milk',
    '2 servico:1',
    '2 combo:1',
    '1 ham_7',
    '1 ham_8',
    '1 milk_7',
  ]);
});

test('one more takes the price of its line, which keeps its discount', () => {
  const edited = { productId: 'milk', product: milk, quantity: 2, unitPrice: 10, discount: 3, total: 17 };
  expect(ring([edited], { article: milk })).toMatchObject([{ quantity: 3, unitPrice: 10, total: 27 }]);
});

test('only goods sold by the unit ask for the modality', () => {
  const articles = [milk, { ...milk, preco_atacado: 0 }, ham, { ...combo, preco_atacado: 20 }];
  expect(articles.map(hasWholesalePrice)).toEqual([true, false, false, false]);
});
