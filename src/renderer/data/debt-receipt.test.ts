import { expect, test } from 'vitest';
import { debtReceipt } from './debt-receipt.ts';

const abatimento = { abatimento: true };
const sold = '2024-05-01T12:00:00.000Z';
const paidInPart = '2024-05-10T17:30:01.500Z';
const paidOff = '2024-05-20T17:30:00.000Z';
const payments = [
  { id: 'prazo', metodo: 'prazo', valor_centavos: 8000, recebido_centavos: 0, criado_em: sold },
  ...[
    { id: 'pix', metodo: 'pix', valor_centavos: 2000, recebido_centavos: 2000 },
    { id: 'dinheiro', metodo: 'dinheiro', valor_centavos: 3000, recebido_centavos: 3500 },
  ].map((part) => ({ ...part, metadados: JSON.stringify(abatimento), pago_em: paidInPart, criado_em: paidInPart })),
  { id: 'resto', metodo: 'prazo', valor_centavos: '3000', recebido_centavos: 0, criado_em: paidInPart },
  {
    id: 'fim',
    metodo: 'pix',
    valor_centavos: 3000,
    recebido_centavos: 3000,
    metadados: abatimento,
    pago_em: paidOff,
    criado_em: paidOff,
  },
];
const statuses = [
  { pagamento_id: 'prazo', status: 'pendente', criado_em: sold },
  { pagamento_id: 'prazo', status: 'aprovado', criado_em: paidInPart },
  { pagamento_id: 'resto', status: 'pendente', criado_em: paidInPart },
  { pagamento_id: 'resto', status: 'aprovado', criado_em: paidOff },
];

test.each([
  [
    '2024-05-10 14:30',
    {
      pago_em: paidInPart,
      metodo: 'pagamento_misto',
      valor_abatido_centavos: 5000,
      total_atualizado_centavos: 8000,
      recebido_total: 5000,
      valor_restante: 3000,
      quitado: false,
    },
  ],
  [paidOff, { pago_em: paidOff, metodo: 'pix', total_atualizado_centavos: 3000, recebido_total: 8000, quitado: true }],
])('the receipt of %s tells what was known then', (moment, expected) => {
  expect(debtReceipt(payments, statuses, moment)).toMatchObject(expected);
});

test('each of two installments paid at one go has a receipt of its own', () => {
  const [first, second] = ['2024-05-10T17:30:01.500Z', '2024-05-10T17:30:01.540Z'];
  const debt = { metodo: 'prazo', valor_centavos: 10_000, recebido_centavos: 0, criado_em: sold };
  const paid = (time: string, recebido_centavos: number) => {
    const amounts = { valor_centavos: recebido_centavos, recebido_centavos };
    return { id: time, metodo: 'pix', ...amounts, metadados: abatimento, pago_em: time, criado_em: time };
  };
  const rest = { ...debt, id: 'resto', valor_centavos: 6000, criado_em: second };
  const sale = [{ ...debt, id: '1' }, { ...debt, id: '2' }, paid(first, 10_000), paid(second, 4000), rest];
  const history = [
    ...['1', '2'].map((pagamento_id) => ({ pagamento_id, status: 'pendente', criado_em: sold })),
    { pagamento_id: '1', status: 'aprovado', criado_em: first },
    { pagamento_id: '2', status: 'aprovado', criado_em: second },
    { pagamento_id: 'resto', status: 'pendente', criado_em: second },
  ];
  expect([first, second].map((moment) => debtReceipt(sale, history, moment))).toMatchObject([
    {
      valor_abatido_centavos: 10_000,
      total_atualizado_centavos: 10_000,
      recebido_total: 10_000,
      valor_restante: 10_000,
    },
    { valor_abatido_centavos: 4000, total_atualizado_centavos: 10_000, recebido_total: 14_000, valor_restante: 6000 },
  ]);
});

test.each(['2024-05-09', '', undefined])('there was no debt payment at %s', (moment) => {
  expect(debtReceipt(payments, statuses, moment)).toBeNull();
});
