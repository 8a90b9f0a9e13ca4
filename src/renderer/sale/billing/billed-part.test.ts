import { expect, test } from 'vitest';
import type { CartItem } from '../cart/cart-item-record.ts';
import { withQuantity } from '../cart/line-changes.ts';
import { emptySale } from '../sale-in-progress.ts';
import { withPartTaken } from './billed-part.ts';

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
