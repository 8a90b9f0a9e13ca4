import { expect, test } from 'vitest';
import type { ItemVendaDetalhe, PagamentoVendaDetalhe, VendaDetalhe } from '../venda-record.ts';
import { paymentNotes, quantityText, totalsRows } from './sale-texts.ts';

test.each([
  [{ quantidade: '0.750', unidade: 'un' }, '0,75 kg'],
  [{ quantidade: 12.5, unidade: 'm' }, '12,5 m'],
  [{ quantidade: '2.000' }, '2 un'],
  [{ quantidade: 2, produto: { unidade: 'KG' } }, '2 kg'],
  [{ quantidade: 3, unidadeMedida: 'cx' }, '3 cx'],
  [{ quantidade: 1, produtoComboId: 'c' }, '1 combo'],
])('%o is %s', (item, text) => {
  expect(quantityText(item as ItemVendaDetalhe)).toBe(text);
});

const comanda = {
  comandaCouvertQuantidadePessoas: 3,
  comandaCouvertTotalCentavos: 1500,
  comandaTaxaServicoPercentual: 10,
  comandaTaxaServicoTotalCentavos: 1000,
  comandaDescontoCentavos: 500,
};

test.each([
  [{ valorTotal: 100 }, []],
  [{ valorTotal: 90 }, ['Subtotal 10000', 'Desconto -1000']],
  [{ valorTotal: 110, valorMultaPaga: 2 }, ['Subtotal 11000', 'Multa +200']],
  [{ valorTotal: 90, valorJurosPago: 2 }, ['Subtotal 10000', 'Juros +200', 'Desconto -1000']],
  [
    { valorTotal: 120, ...comanda },
    ['Subtotal 10000', 'Couvert (3 pessoas) +1500', 'Taxa de serviço (10%) +1000', 'Desconto -500'],
  ],
])('from items of R$ 100,00 to %o', (sale, rows) => {
  const shown = totalsRows({ itens: [{ valorTotal: 100 }], ...sale } as VendaDetalhe);
  expect(shown.map(({ label, sign = '', centavos }) => `${label} ${sign}${centavos}`)).toEqual(rows);
});

test.each([
  [{ statusPagamento: 'pendente', prazoPagamento: '2026-12-20T00:00:00Z' }, 'Vencida há 1 dia (20/12/2026)'],
  [{ statusPagamento: 'pendente', prazoPagamento: '2026-12-21' }, 'Vence 21/12/2026'],
  [{ metadados: { abatimento: true }, pago_em: '2026-12-21T15:00:00Z', parcelas: 3 }, 'pago em 21/12/2026 12:00|3×'],
  [{ pago_em: '2026-12-21T15:00:00Z', valorRecebido: 10, troco: 2 }, 'Recebido R$\u00a010,00 · troco R$\u00a02,00'],
])('under the payment %o stands "%s"', (payment, notes) => {
  expect(paymentNotes(payment as PagamentoVendaDetalhe, new Date(2026, 11, 21)).join('|')).toBe(notes);
});
