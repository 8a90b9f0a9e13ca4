import { expect, test } from 'vitest';
import type { PagamentoVenda } from '../../sale/venda-payload-record.ts';
import type { VendaPendente } from '../../sales/conta-receber-record.ts';
import { comandaPayments, debtsMethod, debtToSettle, lineQuantity } from './billing-rules.ts';

const pay = (metodo: string, valor_centavos: number, more: Partial<PagamentoVenda> = {}): PagamentoVenda => ({
  metodo,
  valor_centavos,
  troco_centavos: 0,
  ...more,
});
const debt = { vendaId: '1', numeroVenda: 1, payments: [{ valor_centavos: 3000 }] };

test.each([
  ['one payment for both', [pay('dinheiro', 8000)], [pay('dinheiro', 5000)]],
  ['the first payments first', [pay('pix', 3000), pay('dinheiro', 5000)], [pay('pix', 3000), pay('dinheiro', 2000)]],
  ['nothing is left for the last', [pay('pix', 5000), pay('dinheiro', 3000)], [pay('pix', 5000)]],
  ['credit before the rest', [pay('pix', 4000), pay('prazo', 4000)], [pay('prazo', 4000), pay('pix', 1000)]],
  ['credit can pay no debt', [pay('pix', 2000), pay('pre_pago', 6000)], null],
  [
    'the drawer keeps only what paid for the comanda',
    [pay('dinheiro', 8000, { recebido_centavos: 10000, troco_centavos: 2000 })],
    [pay('dinheiro', 5000, { recebido_centavos: 7000, troco_centavos: 2000 })],
  ],
])('a comanda of 50,00 with a debt of 30,00: %s', (_, payments, share) => {
  expect(comandaPayments(payments, { comandaCentavos: 5000, debts: [debt] })).toEqual(share);
});

test.each([
  ['in the same way', [pay('pix', 8000)], { metodo: 'pix' }],
  ['by the last payment', [pay('dinheiro', 5000), pay('pix', 3000)], { metodo: 'pix' }],
  [
    'in two ways',
    [pay('prazo', 4000), pay('dinheiro', 2000), pay('pix', 2000)],
    { metodo: 'pagamento_misto', payment_amounts: { dinheiro: '10.00', pix: '20.00' } },
  ],
])('a debt of 30,00 beside a comanda of 50,00 is paid %s', (_, payments, method) => {
  const forComanda = comandaPayments(payments, { comandaCentavos: 5000, debts: [debt] }) ?? [];
  expect(debtsMethod(payments, forComanda)).toEqual(method);
});

test('without a debt the payments go as they are', () => {
  const payments = [pay('prazo', 5000, { cliente_id: '7' })];
  expect(comandaPayments(payments, { comandaCentavos: 5000, debts: [] })).toEqual(payments);
});

test('a debt is settled by installment, late charges included, and as a whole where there is only one', () => {
  const late = { status: 'pendente', prazoPagamento: '2026-03-01', jurosDiaPercentual: 1, multaPercentual: 2 };
  const sale = {
    id: 'v',
    numero_venda: 12,
    valorPendente: 11.2,
    pagamentos: [
      { ...late, id: 'a', saldo: 10, diasCarencia: 0 },
      { id: 'b', status: 'pendente', saldo: 15, prazoPagamento: '2026-04-01' },
      { id: 'c', status: 'aprovado', saldo: 0 },
    ],
  } as unknown as VendaPendente;
  const today = new Date(2026, 2, 11, 12);
  expect(debtToSettle(sale, today).payments).toEqual([
    { valor_centavos: 1120, pagamento_id: 'a' },
    { valor_centavos: 1500, pagamento_id: 'b' },
  ]);
  const single = { ...sale, pagamentos: sale.pagamentos.slice(0, 1) };
  expect(debtToSettle(single, today).payments).toEqual([{ valor_centavos: 1120 }]);
});

test.each([
  ['2.6', 3],
  ['', 1],
  ['-4', 1],
  ['12', 12],
])('the quantity %j counts as %i', (typed, quantity) => {
  expect(lineQuantity(typed)).toBe(quantity);
});
