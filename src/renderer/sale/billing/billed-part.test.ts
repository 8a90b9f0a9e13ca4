import { expect, test } from 'vitest';
import type { Cliente } from '../../customers/cliente-record.ts';
import type { Article, CartItem } from '../cart/cart-item-record.ts';
import { withQuantity } from '../cart/line-changes.ts';
import { withWeight } from '../ringing/article-price.ts';
import { type RungArticle, withArticle } from '../ringing/new-lines.ts';
import { emptySale, type SaleInProgress, withItems } from '../sale-in-progress.ts';
import { withBillingResumed, withPartTaken } from './billed-part.ts';

// R$ 1,00 off each bag, and a tenth off all.
const cement = line('cimento', 50, 40, 50);
const cable = line('cabo', 100, 3);
const billed = { items: [cement, cable], cliente: null, desconto: '225,00' };
const sale = { ...emptySale, ...billed, billed };

test('a part of what was quoted has its part of the discounts', () => {
  const part = withPartTaken(sale, [withQuantity(cement, 20)]);
  expect(part).toMatchObject({ items: [{ quantity: 20, discount: 20, total: 780 }], desconto: '78,00' });
  const [fewer = cement] = part.items;
  const whole = { items: [cement], desconto: '195,00' };
  expect(withPartTaken({ ...sale, ...part }, [withQuantity(fewer, 50)])).toEqual(whole);
  const more = withPartTaken({ ...sale, ...whole }, [withQuantity(cement, 60)]);
  expect(more, 'no more than was quoted').toMatchObject({ items: [{ discount: 50 }], desconto: '195,00' });

  expect(withPartTaken(sale, [...sale.items, line('areia', 1, 130)]).desconto).toBe('225,00');
  expect(withPartTaken(sale, [cement, line('cabo', 100, 2)]).desconto, 'a lower price').toBe('225,00');
});

const bag: Article = { id: 'cimento', nome: 'Cimento', preco: 45 };
const service: Article = { ...bag, id: 'servico:cimento', is_servico: true, servico_id: 'cimento' };
const colour = { grupo_id: 'g', grupo_nome: 'Cor', nome: 'Branco', preco_adicional_centavos: 100 };
const options = { componentes: [colour], extraCentavos: 100 };
const asQuoted = { product: cement.product, unitPrice: 40, discount: 20, total: 780 };

test.each<[string, Partial<RungArticle> & Pick<RungArticle, 'article'>, Partial<CartItem>, string]>([
  ['at the quoted price', { article: bag }, asQuoted, '108,00'],
  ['weighed', { article: withWeight({ ...bag, tipo_venda: 'peso' }, 20) }, asQuoted, '108,00'],
  ['as a service', { article: service }, asQuoted, '108,00'],
  ['with options, at their price', { article: bag, options }, { total: 920 }, '30,00'],
])('what was taken out is rung up anew: %s', (_how, rung, expected, desconto) => {
  const quoted = rung.article === service ? { ...cement, produtoId: null, servicoId: 'cimento' } : cement;
  const loaded = { ...sale, billed: { ...billed, items: [quoted, cable] } };
  const left = { ...loaded, ...withPartTaken(loaded, [cable]) };
  const items = withArticle(left.items, { quantity: 20, modalidade: null, ...rung }, 7);
  expect(withPartTaken(left, items)).toMatchObject({ items: [cable, expected], desconto });
});

test('each package of what was quoted has its price, up to the quoted weight', () => {
  const weigh = (before: SaleInProgress, kg: number, key: number) => {
    const article = withWeight({ ...bag, tipo_venda: 'peso' }, kg);
    return {
      ...before,
      ...withPartTaken(before, withArticle(before.items, { article, quantity: 1, modalidade: null }, key)),
    };
  };
  const left = { ...sale, ...withPartTaken(sale, [cable]) };
  const packed = weigh(weigh(left, 20, 7), 30, 8);
  expect(packed).toMatchObject({ items: [cable, { quantity: 50, total: 1950 }], desconto: '225,00' });
  expect(weigh(packed, 2, 9).items, 'more than was quoted').toMatchObject([cable, { total: 1950 }, { total: 90 }]);

  const cheaper = { ...line('cimento', 10, 35), productId: 'cimento_2' };
  const quotedTwice = { ...sale, items: [cement], billed: { ...billed, items: [cement, cheaper] } };
  const second = weigh(weigh(quotedTwice, 4, 7), 5, 8);
  expect(second.items, 'quoted twice').toMatchObject([cement, { quantity: 9, total: 315 }]);
});

test('a quote of one line goes on when its customer takes a part of it', () => {
  const ana = { id: 'ana' } as Cliente;
  const quote = { items: [cement], cliente: ana, desconto: '' };
  const emptied = withItems({ ...emptySale, ...quote, orcamentoId: 'q1', billed: quote }, []);
  const part = withArticle([], { article: bag, quantity: 20, modalidade: null }, 7);
  const resumed = withBillingResumed(emptied, part);
  expect(resumed).toMatchObject({ orcamentoId: 'q1', cliente: ana });
  expect(withPartTaken(resumed, part).items).toMatchObject([asQuoted]);
  const after = { ...withItems(emptied, [cable]), desconto: '' };
  expect(withBillingResumed(after, [cable, ...part]).orcamentoId, 'after other goods').toBe('q1');

  const sand = withArticle([], { article: { ...bag, id: 'areia' }, quantity: 1, modalidade: null }, 7);
  expect(withBillingResumed(emptied, sand).billed, 'other goods').toBeNull();
  expect(withBillingResumed({ ...emptied, cliente: null }, part).billed, 'another customer').toBeNull();
});

test('discounts that were given at the counter stay', () => {
  const lowered = { ...cement, discount: 60, total: 1940 };
  const atCounter = { ...sale, items: [lowered, cable], desconto: '200,00' };
  const part = { items: [{ discount: 60 }], desconto: '200,00' };
  expect(withPartTaken(atCounter, [withQuantity(lowered, 20)])).toMatchObject(part);
  expect(withPartTaken({ ...atCounter, billed: null }, [withQuantity(lowered, 20)])).toMatchObject(part);
});

function line(nome: string, quantity: number, unitPrice: number, discount = 0): CartItem {
  const total = quantity * unitPrice - discount;
  return { productId: nome, produtoId: nome, product: { id: nome, nome }, quantity, unitPrice, discount, total };
}
