import { beforeEach, expect, test, vi } from 'vitest';
import type { DeliveryOrderCreated } from '../api/public-order-record.ts';
import { keepBag, readBag } from './kept-bag.ts';
import type { DeliveryBagLine } from './storefront-state.ts';
import { forgetUnpaidOrder, keepUnpaidOrder, readUnpaidOrder } from './unpaid-order.ts';

const order = (id: string): DeliveryOrderCreated => ({
  id,
  numero_pedido: 1,
  status: 'aguardando_pagamento',
  valor_total_centavos: 3400,
});

const bag = [{ quantidade: 2 } as DeliveryBagLine];

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('document', { hidden: false });
});

test('a bag and an unpaid order are found for three hours', () => {
  keepBag('tamarindo', bag);
  keepUnpaidOrder('tamarindo', order('a'));
  vi.advanceTimersByTime(3 * 60 * 60 * 1000 - 1);
  expect(readBag('tamarindo')).toEqual(bag);
  expect(readUnpaidOrder('tamarindo')).toEqual(order('a'));
  vi.advanceTimersByTime(1);
  expect(readBag('tamarindo')).toEqual([]);
  expect(readUnpaidOrder('tamarindo')).toBeNull();
});

test("a payment leaves another tab's order alone", () => {
  keepUnpaidOrder('tamarindo', order('a'));
  keepUnpaidOrder('tamarindo', order('b'));
  forgetUnpaidOrder('tamarindo', order('a'));
  expect(readUnpaidOrder('tamarindo')).toEqual(order('b'));
  forgetUnpaidOrder('tamarindo', order('b'));
  expect(readUnpaidOrder('tamarindo')).toBeNull();
});
