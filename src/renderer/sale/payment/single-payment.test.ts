import { expect, test } from 'vitest';
import { noInstallments } from './installments.ts';
import { canFinishSingle, type SinglePayment, singleRecords } from './single-payment.ts';

const payment = (metodo: string, changes: Partial<SinglePayment> = {}): SinglePayment => ({
  metodo,
  totalCentavos: 4230,
  receivedCentavos: 5000,
  clienteId: 'rosa',
  balanceCentavos: 0,
  plan: noInstallments,
  ...changes,
});

const atOnce = { ...noInstallments, dueDate: '2125-05-10' };
const inTwo = { ...atOnce, inInstallments: true };

test.each<[string, SinglePayment, boolean]>([
  ['exact cash', payment('dinheiro', { receivedCentavos: 4230 }), true],
  ['cash a centavo short', payment('Dinheiro', { receivedCentavos: 4229 }), false],
  ['a card, whatever was typed as cash', payment('cartao_debito', { receivedCentavos: 0, clienteId: null }), true],
  ['a total of nothing', payment('pix', { totalCentavos: 0 }), false],
  ['no method', payment(''), false],
  ['a credit sale', payment('prazo', { plan: atOnce }), true],
  ['a credit sale to nobody', payment('prazo', { plan: atOnce, clienteId: null }), false],
  ['a credit sale without a date', payment('prazo'), false],
  ['installments that miss the total', payment('prazo', { plan: { ...inTwo, typedValues: { 0: '30' } } }), false],
  ['store credit to the centavo', payment('pre_pago', { balanceCentavos: 4230 }), true],
  ['store credit a centavo short', payment('pre_pago', { balanceCentavos: 4229 }), false],
])('finishing %s', (_, given, canFinish) => {
  expect(canFinishSingle(given)).toBe(canFinish);
});

const whole = { valor_centavos: 4230, troco_centavos: 0 };
const half = { metodo: 'prazo', valor_centavos: 2115, troco_centavos: 0, parcelas: 1, cliente_id: 'rosa' };

test.each<[SinglePayment, object[]]>([
  [payment('Dinheiro'), [{ metodo: 'Dinheiro', valor_centavos: 4230, troco_centavos: 770 }]],
  [payment('pix', { plan: inTwo }), [{ ...whole, metodo: 'pix' }]],
  [payment('cartao_credito'), [{ ...whole, metodo: 'cartao_credito' }]],
  [payment('cartao_credito', { plan: inTwo }), [{ ...whole, metodo: 'cartao_credito', parcelas: 2 }]],
  [payment('pre_pago'), [{ ...whole, metodo: 'pre_pago', cliente_id: 'rosa' }]],
  [
    payment('prazo', { plan: atOnce }),
    [{ ...whole, metodo: 'prazo', prazo_pagamento: '2125-05-10', cliente_id: 'rosa' }],
  ],
  [
    payment('prazo', { plan: inTwo }),
    [
      { ...half, prazo_pagamento: '2125-05-10' },
      { ...half, prazo_pagamento: '2125-06-09' },
    ],
  ],
])('the records of $0.metodo', (given, records) => {
  expect(singleRecords(given)).toStrictEqual(records);
});
