import { expect, test } from 'vitest';
import type { IfoodOrderPayload } from '../../pedido-delivery-record.ts';
import { ifoodPaymentMode, ifoodVoucherLabel, isIfoodOrder, isScheduledIfoodOrder } from './ifood-order-rules.ts';
import { isScheduledOrder, orderForecastText } from './order-forecast.ts';

const previsao_entrega = '2026-03-10T20:30:00-04:00';
const order = (payload_externo: IfoodOrderPayload | null, canal_origem = 'ifood') => ({
  canal_origem,
  integracao_externa: null,
  payload_externo,
  previsao_entrega,
});

test('an iFood order without the data of the marketplace tells what the shop knows', () => {
  const bare = order(null);
  expect([isIfoodOrder(bare), isIfoodOrder(order(null, 'IFOOD'))]).toEqual([true, false]);
  expect([isScheduledIfoodOrder(bare), ifoodPaymentMode(bare), ifoodVoucherLabel(bare)]).toEqual([
    false,
    undefined,
    '',
  ]);
  expect(orderForecastText(bare)).toBe('20:30');
  expect(orderForecastText({ ...bare, previsao_entrega: null })).toBe('A definir');
});

test.each<[IfoodOrderPayload, string]>([
  [{ total: { deliveryFee: 0 } }, 'Entrega Grátis'],
  [{ total: { deliveryFee: 5 } }, ''],
  [{ total: { deliveryFee: 5, deliveryFeeDiscount: 2 } }, 'Entrega Grátis'],
  [{ benefits: [{ campaign: { name: ' Semana do Lanche ' } }, { code: 'X' }] }, 'Semana do Lanche'],
  [{ total: { benefits: [{ coupon: { code: 'LANCHE10' } }] } }, 'LANCHE10'],
  [{ benefits: [{ target: 'CART' }, { type: 'DELIVERY_FEE' }] }, 'Entrega Grátis'],
  [{ benefits: [{ target: 'CART', type: 'DELIVERY_FEE' }] }, 'Desconto iFood'],
])('%j gives the voucher "%s"', (payload, label) => {
  expect(ifoodVoucherLabel(order(payload))).toBe(label);
});

test.each<[IfoodOrderPayload, string | undefined]>([
  [{ payments: [{ paymentType: 'online' }] }, 'ONLINE'],
  [{ payments: { methods: [{ type: 'OFFLINE' }, { type: 'ONLINE' }] } }, 'OFFLINE'],
  [{ payments: { methods: [] } }, undefined],
  [{ payments: [{ type: 'VOUCHER' }] }, undefined],
])('%j is paid %s', (payload, mode) => {
  expect(ifoodPaymentMode(order(payload))).toBe(mode);
});

test.each<[IfoodOrderPayload, string]>([
  [
    { schedule: { deliveryDateTime: { from: '2026-03-11T19:00:00-04:00', to: '2026-03-11T19:30:00-04:00' } } },
    'Amanhã, 19:00 - 19:30',
  ],
  [{ orderTiming: { mode: 'SCHEDULED', schedule: { deliveryDateTime: '2026-03-10T19:00:00-04:00' } } }, 'Hoje, 19:00'],
  [{ delivery: { deliveryDateTime: '2026-03-12T23:30:00-04:00' } }, '12/03, 23:30'],
  [{ schedule: { deliveryDateTime: 'em breve' } }, '20:30'],
])('%j is expected "%s"', (payload, text) => {
  expect(orderForecastText(order(payload), new Date('2026-03-10T12:00:00-04:00'))).toBe(text);
});

test("an order of the shop's own storefront names its day when it was placed on an earlier one", () => {
  const placed = (criado_em: string) => ({ ...order(null, 'delivery'), criado_em });
  const forecast = (criado_em: string) => orderForecastText(placed(criado_em), new Date('2026-03-09T12:00:00-04:00'));
  expect([forecast('2026-03-10T08:00:00-04:00'), forecast('2026-03-08T21:00:00-04:00')]).toEqual([
    '20:30',
    'Amanhã, 20:30',
  ]);
});

test('a time that the customer chose is told with its day, as both have it on their clocks', () => {
  const chosen = (agendado_para: string) => ({
    ...order(null, 'delivery'),
    agendado_para,
    previsao_entrega: agendado_para,
  });
  // In Brasília the next day has begun.
  const now = new Date('2026-03-09T23:30:00-04:00');
  expect(isScheduledOrder(chosen('2026-03-10T19:00:00-04:00'))).toBe(true);
  expect(orderForecastText(chosen('2026-03-10T19:00:00-04:00'), now)).toBe('Amanhã, 19:00');
  expect(orderForecastText(chosen('2026-03-09T23:45:00-04:00'), now)).toBe('Hoje, 23:45');
});
