import { expect, test } from 'vitest';
import type { CartItem } from '../cart/cart-item-record.ts';
import { emptySale } from '../sale-in-progress.ts';
import { discountOfPart, withQuantityTaken } from './billed-part.ts';

// R$ 1,00 off each bag, and a tenth off all.
const cement = line('cimento', 50, 40, 50);
const cable = line('cabo', 100, 3);
const billed = { items: [cement, cable], cliente: null, desconto: '225,00' };
const sale = { ...emptySale, ...billed, billed };

test('a part of what was quoted has its part of the discounts', () => {
  const fewer = withQuantityTaken(cement, 20, cement);
  expect(fewer).toMatchObject({ quantity: 20, discount: 20, total: 780 });
  expect(withQuantityTaken(fewer, 50, cement)).toEqual(cement);
  expect(discountOfPart(sale, [fewer])).toBe('78,00');
  expect(discountOfPart({ ...sale, items: [fewer], desconto: '78,00' }, sale.items)).toBe('225,00');
  expect(discountOfPart(sale, [...sale.items, line('areia', 1, 130)])).toBe('225,00');
  expect(discountOfPart(sale, [cement, line('cabo', 100, 2)]), 'a lower price').toBe('225,00');
});

test('discounts that were given at the counter stay', () => {
  expect(withQuantityTaken({ ...cement, discount: 60, total: 1940 }, 20, cement)).toMatchObject({ discount: 60 });
  expect(withQuantityTaken(cement, 20, undefined)).toMatchObject({ discount: 50 });
  expect(discountOfPart({ ...sale, desconto: '200,00' }, [cement])).toBe('200,00');
  expect(discountOfPart({ ...sale, billed: null }, [cement])).toBe('225,00');
});

function line(nome: string, quantity: number, unitPrice: number, discount = 0): CartItem {
  const total = quantity * unitPrice - discount;
  return { productId: nome, produtoId: nome, product: { id: nome, nome }, quantity, unitPrice, discount, total };
}
