/*
 * Checks the pure functions that work out what a sale has cost, still owes and has paid in late
 * charges, which payments may be corrected, and how answers with differing field names are brought
 * to one shape. Amounts go in and come out in reais, but the expected values depend on rounding to
 * centavos in between. Payments are built by `payment`, so each test names only the fields that
 * decide its outcome.
 */
import { expect, test } from 'vitest';
import {
  isPaymentCorrectable,
  normalizeVendaDetalhe,
  normalizeVendasBusca,
  openBalance,
  type PagamentoVendaDetalhe,
  paidCharges,
  type StatusPagamento,
  totalWithPaidCharges,
} from './venda-record.ts';

// The total is the larger of sale plus charges and what was received late. With one installment
// late, 300 + 2 = 302 beats the 102 received; in the third case 50 + 1.10 + 2.20 = 53.30 loses to
// 55.
test.each([
  ['nothing paid late', { valorTotal: 300, valorJurosPago: 0, valorMultaPaga: 0, valorTotalPagoComEncargos: 0 }, 300],
  [
    'one of three installments paid late',
    { valorTotal: 300, valorJurosPago: 2, valorMultaPaga: 0, valorTotalPagoComEncargos: 102 },
    302,
  ],
  [
    'more received than the sale and its charges',
    { valorTotal: 50, valorJurosPago: 1.1, valorMultaPaga: 2.2, valorTotalPagoComEncargos: 55 },
    55,
  ],
  ['a sale just made, without these fields', { valorTotal: 19.9 }, 19.9],
])('the total shown: %s', (_case, sale, total) => {
  expect(totalWithPaidCharges(sale)).toBe(total);
});

test('a sale owes its oldest open payment, with interest and fine after the days of grace', () => {
  // The first is skipped for its status despite a balance, the second for having no balance. The
  // third is the first that is open, and the 70 after it is not added.
  const payments = [
    payment({ statusPagamento: 'aprovado', saldoPendente: 40 }),
    payment({ statusPagamento: 'pendente', saldoPendente: 0 }),
    payment({ saldoPendente: 100.1, prazoPagamento: '2025-03-01', jurosDiaPercentual: 0.5, multaPercentual: 2 }),
    payment({ saldoPendente: 70 }),
  ];
  // Months count from 0, so this is 11 March, ten days after the due date. Interest is 100.10 ×
  // 0.5% × 10 = 5.005, rounded to 5.01; the fine is 2.002, rounded to 2.00; together 107.11.
  expect(openBalance(payments, new Date(2025, 2, 11))).toEqual({
    valorPrincipalPendente: 100.1,
    valorJurosPendente: 5.01,
    valorMultaPendente: 2,
    valorAtualizadoPendente: 107.11,
    valorPendente: 107.11,
    diasAtraso: 10,
    prazoPagamento: '2025-03-01',
  });
  expect(openBalance([])).toMatchObject({ valorPendente: 0, diasAtraso: 0, prazoPagamento: null });
});

test('only approved payments that carried charges count as paid late', () => {
  // The second gives 102.30 - 0.30 - 2.00 = 100 of principal. The third received less than its
  // fine, so its principal stops at 0 instead of lowering the sum to 99. The first carried no
  // charges and the last was refunded, so neither counts.
  const payments = [
    payment({ statusPagamento: 'aprovado', valorRecebido: 100 }),
    payment({ statusPagamento: 'aprovado', valorRecebido: 102.3, jurosCentavosPagos: 30, multaCentavosPagos: 200 }),
    payment({ statusPagamento: 'aprovado', valorRecebido: 1, multaCentavosPagos: 200 }),
    payment({ statusPagamento: 'estornado', valorRecebido: 51, jurosCentavosPagos: 100 }),
  ];
  expect(paidCharges(payments)).toEqual({
    valorPrincipalPago: 100,
    valorJurosPago: 0.3,
    valorMultaPaga: 4,
    valorTotalPagoComEncargos: 103.3,
  });
});

// Status and method are compared without regard to case, hence 'APROVADO' and 'Fiado'. A gateway
// rules out even plain 'pix', and 'pix_online' is refused by its method alone. The negative amount
// stands for change given back.
test.each([
  ['dinheiro', 'APROVADO' as StatusPagamento, null, 5, true],
  ['dinheiro', 'aprovado' as const, null, -5, false],
  ['dinheiro', 'pendente' as const, null, 5, false],
  ['Fiado', 'aprovado' as const, null, 5, false],
  ['credito_cliente', 'aprovado' as const, null, 5, false],
  ['pix', 'aprovado' as const, 'gateway', 5, false],
  ['pix_online', 'aprovado' as const, null, 5, false],
])('%s, %s, provider %s, R$ %d: the method may be put right: %s', (metodo, statusPagamento, provedor, valor, may) => {
  expect(isPaymentCorrectable({ metodo, statusPagamento, provedor, valor })).toBe(may);
});

// `items` is read only when `itens` is missing or empty, and the usual field name wins over its
// alternatives. 1250 centavos and 12.5 reais must give the same total.
test.each([
  ['no lists', {}, [], []],
  [
    'other names',
    {
      items: [{ valor_total: 12.5 }, { valor_total_centavos: 1250, quantidade: 2, servico: { nome: 'Corte' } }],
      pagamentos: [{ status: 'cancelado' }],
    },
    [
      { descricao: '', quantidade: 1, valorTotal: 12.5 },
      { descricao: 'Corte', quantidade: 2, valorTotal: 12.5 },
    ],
    ['cancelado'],
  ],
  [
    'the usual names beside them',
    {
      itens: [{ descricao: 'Café', valorTotal: 5, valor_total: 9 }],
      items: [{}, {}],
      pagamentos: [{ statusPagamento: 'pendente', status: 'aprovado' }],
    },
    [{ descricao: 'Café', valorTotal: 5 }],
    ['pendente'],
  ],
])('a sale read back: %s', (_case, answer, itens, statuses) => {
  const sale = normalizeVendaDetalhe(answer as never);
  // Extra fields are allowed on each line, but the arrays must be equally long, so the two empty
  // `items` of the last case would be noticed if they were added.
  expect(sale.itens).toMatchObject(itens);
  expect(sale.pagamentos.map(({ statusPagamento }) => statusPagamento)).toEqual(statuses);
});

// The ISO date is made from local time, so the expected hour holds in whatever time zone the test
// runs.
test.each([
  [{ formaPagamento: 'pix', dataCriacao: '05/03/2025 11:00:00' }],
  [{ forma_pagamento: 'pix', dataVenda: '05/03/2025 11:00:00' }],
  [{ formaPagamento: 'pix', created_at: new Date(2025, 2, 5, 11).toISOString() }],
])('a row of the search: %j', (row) => {
  const shown = { formaPagamento: 'pix', dataCriacao: '05/03/2025 11:00:00' };
  // Two rows, because the first alone decides whether the list is rewritten, and the second must
  // then be rewritten as well.
  expect(normalizeVendasBusca([row, row] as never)).toMatchObject([shown, shown]);
});

/**
 * By default a payment is pending with nothing left to pay and no charges, so it counts neither as
 * open nor as paid late until a test says so.
 */
function payment(fields: Partial<PagamentoVendaDetalhe>): PagamentoVendaDetalhe {
  return {
    id: '1',
    metodo: 'prazo',
    metadados: null,
    valor: 100,
    valorRecebido: 0,
    saldoPendente: 0,
    troco: 0,
    parcelas: null,
    pago_em: null,
    prazoPagamento: null,
    jurosDiaPercentual: 0,
    multaPercentual: 0,
    diasCarencia: 0,
    jurosCentavosPagos: 0,
    multaCentavosPagos: 0,
    statusPagamento: 'pendente',
    ...fields,
  };
}
