import { beforeEach, expect, test, vi } from 'vitest';
import type { DeliveryOrderCreated } from '../api/public-order-record.ts';
import { forgetUnpaidOrder, keepUnpaidOrder, readUnpaidOrder } from './unpaid-order.ts';

const order = (id: string): DeliveryOrderCreated => ({
  id,
  numero_pedido: 1,
  status: 'aguardando_pagamento',
  valor_total_centavos: 3400,
});

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('document', { hidden: false });
});

test('an unpaid order is found for three hours', () => {
  keepUnpaidOrder('tamarindo', order('a'));
  vi.advanceTimersByTime(3 * 60 * 60 * 1000 - 1);
  expect(readUnpaidOrder('tamarindo')).toEqual(order('a'));
  vi.advanceTimersByTime(1);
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
