import { expect, test } from 'vitest';
import type { PagamentoVendaDetalhe, StatusPagamento } from '../venda-record.ts';
import { saleStanding } from './sale-standing.ts';

const today = new Date(2026, 11, 21, 8);

const payment = (statusPagamento: StatusPagamento, valor: number, more: Partial<PagamentoVendaDetalhe> = {}) =>
  ({ statusPagamento, metodo: 'pix', valor, valorRecebido: 0, ...more }) as PagamentoVendaDetalhe;
const due = (prazoPagamento: string, valor = 10) => payment('pendente', valor, { metodo: 'prazo', prazoPagamento });

test.each([
  ['no payment', [], { state: 'paid', paidCentavos: 0, openCentavos: 0 }],
  ['all cancelled', [payment('cancelado', 5)], { state: 'cancelled', active: [] }],
  ['one refunded', [payment('cancelado', 5), payment('estornado', 5)], { state: 'refunded' }],
  [
    'one of two cancelled',
    [payment('cancelado', 5), payment('aprovado', 7)],
    { state: 'paid', paidCentavos: 700, inactive: [{ valor: 5 }] },
  ],
  [
    'a debt that was paid off',
    [payment('aprovado', 9, { metodo: 'prazo' }), payment('aprovado', 9)],
    { paidCentavos: 900, active: [{ metodo: 'pix' }] },
  ],
  ['less than a centavo open', [due('2026-12-01', 0.004)], { state: 'paid' }],
  [
    'due today',
    [due('2026-12-21T00:00:00Z'), payment('aprovado', 7)],
    { state: 'open', openCentavos: 1000, active: [{ valor: 7 }, { valor: 10 }] },
  ],
  ['due yesterday', [due('2027-01-20'), due('2026-12-20')], { state: 'overdue', daysOverdue: 1, openCentavos: 2000 }],
])('%s', (_, payments, standing) => {
  expect(saleStanding(payments, today)).toMatchObject(standing);
});
