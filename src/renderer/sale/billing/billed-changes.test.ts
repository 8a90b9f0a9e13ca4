import { expect, test } from 'vitest';
import type { CartItem } from '../cart/cart-item-record.ts';
import { type BilledContent, emptySale } from '../sale-in-progress.ts';
import { withBilledChanges } from './billed-changes.ts';

const ana = { id: 'ana', nome: 'Ana' } as BilledContent['cliente'];
const rui = { id: 'rui', nome: 'Rui' } as BilledContent['cliente'];

const tyre = line('pneu', 400);
const labour = line('mão de obra', 90);
const before: BilledContent = { items: [tyre, labour], cliente: ana, desconto: '10,00' };

test.each<[string, Partial<BilledContent>, Partial<BilledContent>, Partial<BilledContent>]>([
  ['a new price', { items: [line('pneu', 420), labour] }, {}, { items: [line('pneu', 420), labour] }],
  ['a removed line', { items: [labour] }, {}, { items: [labour] }],
  ['a line more', { items: [tyre, labour, line('óleo', 30)] }, {}, { items: [tyre, labour, line('óleo', 30)] }],
  ['new ids for the same lines', { items: [{ ...tyre, productId: 'x' }, labour] }, {}, {}],
  ['discount and customer', { desconto: '', cliente: rui }, {}, { desconto: '', cliente: rui }],
  [
    'all of it, over changes made at the counter',
    { items: [line('pneu', 420), line('mão de obra', 95)], desconto: '', cliente: rui },
    { items: [line('pneu', 380), line('café', 5)], desconto: '20,00', cliente: null },
    {},
  ],
])('changed in the quote: %s', (_, changes, atCounter, expected) => {
  const sale = { ...emptySale, ...before, billed: before, ...atCounter };
  const { items, desconto, cliente } = withBilledChanges(sale, { ...before, ...changes });
  expect({ items, desconto, cliente }).toEqual({ ...before, ...atCounter, ...expected });
});

test('what is as it was leaves the sale alone', () => {
  const sale = { ...emptySale, ...before, billed: before };
  expect(withBilledChanges(sale, structuredClone(before))).toBe(sale);
});

function line(nome: string, price: number): CartItem {
  const product = { id: nome, nome };
  return { productId: nome, produtoId: null, product, quantity: 1, unitPrice: price, discount: 0, total: price };
}
