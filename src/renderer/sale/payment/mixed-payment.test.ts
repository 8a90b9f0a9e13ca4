import { expect, test } from 'vitest';
import { noInstallments } from './installments.ts';
import {
  canAddLine,
  canFinishMixed,
  linesToAdd,
  type MixedPayment,
  mixedObstacle,
  mixedRecords,
  mixedSums,
  offeredCentavos,
  type PaymentLine,
} from './mixed-payment.ts';

const line = (metodo: string) => (centavos: number) => ({ metodo, centavos });
const [cash, card, onCredit, storeCredit] = [line('dinheiro'), line('cartao_credito'), line('prazo'), line('pre_pago')];

const paid = (lines: PaymentLine[], changes: Partial<MixedPayment> = {}): MixedPayment => ({
  lines,
  totalCentavos: 10000,
  clienteId: 'rosa',
  balanceCentavos: 3000,
  ...changes,
});

const dated = { ...noInstallments, dueDate: '2125-05-10' };

test('each line becomes a record, a credit sale one for each installment', () => {
  const installments = linesToAdd(onCredit(2001), { ...dated, inInstallments: true });
  const payment = paid([card(3000), storeCredit(999), ...installments, cash(5000)]);
  const owed = { metodo: 'prazo', troco_centavos: 0, parcelas: 1, cliente_id: 'rosa' };

  expect(mixedSums(payment)).toEqual({ paidCentavos: 10000, remainingCentavos: 0, changeCentavos: 1000 });
  expect(mixedRecords(payment)).toStrictEqual([
    { metodo: 'cartao_credito', valor_centavos: 3000, recebido_centavos: 3000, troco_centavos: 0, parcelas: 1 },
    { metodo: 'pre_pago', valor_centavos: 999, recebido_centavos: 999, troco_centavos: 0, cliente_id: 'rosa' },
    { ...owed, valor_centavos: 1000, prazo_pagamento: '2125-05-10' },
    { ...owed, valor_centavos: 1001, prazo_pagamento: '2125-06-09' },
    { metodo: 'dinheiro', valor_centavos: 4000, recebido_centavos: 5000, troco_centavos: 1000 },
  ]);
});

test.each<[string, MixedPayment, string]>([
  ['a later discount becomes change', paid([card(6000), cash(4000)], { totalCentavos: 9000 }), '6000+0 3000+1000'],
  ['cash yields to a line after it', paid([cash(5000), card(7000)]), '3000+2000 7000+0'],
  ['the first cash counts first', paid([cash(8000), cash(5000)]), '8000+0 2000+3000'],
  ['cash that comes to count nothing', paid([cash(2000), card(8000)], { totalCentavos: 8000 }), '8000+0'],
  ['a sale that comes to cost nothing', paid([cash(2000)], { totalCentavos: 0 }), '0+2000'],
])('amount and change: %s', (_, payment, expected) => {
  const records = mixedRecords(payment).map(
    ({ valor_centavos, troco_centavos }) => `${valor_centavos}+${troco_centavos}`,
  );
  expect(records.join(' ')).toBe(expected);
});

test.each<[string, MixedPayment, PaymentLine, boolean]>([
  ['nothing', paid([]), card(0), false],
  ['a card above the rest', paid([cash(6000)]), card(4001), false],
  ['cash above the rest', paid([card(6000)]), cash(5000), true],
  ['the rest on credit', paid([cash(6000)]), onCredit(4000), true],
  ['more than the rest on credit', paid([cash(6000)]), onCredit(4001), false],
  ['credit for nobody', paid([], { clienteId: null }), onCredit(4000), false],
  ['the last of the store credit', paid([storeCredit(2000)]), storeCredit(1000), true],
  ['store credit that is spent', paid([storeCredit(2000)]), storeCredit(1001), false],
  ['store credit above the rest', paid([card(9000)]), storeCredit(2000), false],
])('adding %s', (_, payment, added, canAdd) => {
  expect(canAddLine(payment, added, dated)).toBe(canAdd);
});

test.each<[string, MixedPayment, string, number]>([
  ['all that is open', paid([card(6000)]), 'cartao_credito', 4000],
  ['the store credit', paid([]), 'pre_pago', 3000],
  ['what is left of it', paid([storeCredit(1000)]), 'pre_pago', 2000],
  ['no more than is open', paid([card(9000)]), 'pre_pago', 1000],
])('a new line begins with %s', (_, payment, metodo, expected) => {
  expect(offeredCentavos(payment, metodo)).toBe(expected);
});

test.each<[string, MixedPayment, boolean, RegExp?]>([
  ['paid to the centavo', paid([card(6000), onCredit(4000)]), true],
  ['a centavo short', paid([card(6000), cash(3999)]), false],
  ['no line', paid([], { totalCentavos: 0 }), false],
  ['the customer is gone', paid([card(6000), onCredit(4000)], { clienteId: null }), false],
  ['a discount that cash takes up', paid([cash(6000), onCredit(4000)], { totalCentavos: 9000 }), true],
  [
    'a discount under the credit',
    paid([onCredit(4000), card(6000)], { totalCentavos: 9000 }),
    false,
    /^O desconto mudou/,
  ],
  ['a discount under the cards', paid([card(10000)], { totalCentavos: 9000 }), false, /^O desconto mudou/],
  [
    'less balance by now',
    paid([storeCredit(3000), card(7000)], { balanceCentavos: 2999 }),
    false,
    /^Saldo insuficiente/,
  ],
])('finishing: %s', (_, payment, canFinish, obstacle = /^$/) => {
  expect(canFinishMixed(payment)).toBe(canFinish);
  expect(mixedObstacle(payment) ?? '').toMatch(obstacle);
});
