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

test.each(['2024-05-09', '', undefined])('there was no debt payment at %s', (moment) => {
  expect(debtReceipt(payments, statuses, moment)).toBeNull();
});
