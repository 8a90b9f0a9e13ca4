/*
 * Pins down the rules of the sales history: which class a sale falls in, what it owes and has
 * paid, which sales a period keeps and how a quantity reads. The records carry only the fields
 * these rules look at, hence the casts.
 */
import { expect, test } from 'vitest';
import type { VendaPendente } from '../../sales/conta-receber-record.ts';
import type { ItemVendaDetalhe, VendaBusca, VendaDetalhe } from '../../sales/venda-record.ts';
import { boughtQuantity, classifySales, salesOfPeriod } from './sales-history.ts';

/**
 * 300 reais, or 30_000 centavos, is the cap that the open amounts below run into.
 */
const sale = (id: string, more?: Partial<VendaBusca>) => ({ id, valorTotal: 300, ...more }) as VendaBusca;

test('a sale owes all its open installments, never more than its total, and nothing once it is cancelled', () => {
  // Used twice, it leaves 200 reais open, the expected 20_000; the sale's own `valorPendente` of
  // 100 doesn't decide.
  const installment = { status: 'pendente', saldo: 100, recebido: 0, valorOriginal: 100, prazoPagamento: null };
  // Of the 120 received only 115 count, the rest being change: 11_500 centavos.
  const paidLate = { status: 'aprovado', saldo: 0, recebido: 120, valorOriginal: 115 };
  const pending = [
    { id: 'parcelada', valorPendente: 100, pagamentos: [installment, installment, paidLate] },
    { id: 'atrasada', valorPendente: 320 },
    { id: 'desfeita', valorPendente: 300 },
  ] as VendaPendente[];
  // 'desfeita' is still on the pending list, yet its only payment is cancelled, and that wins.
  // 'paga' has one approved payment beside the cancelled one, which is enough to keep it.
  const details = new Map([
    ['desfeita', { pagamentos: [{ statusPagamento: 'cancelado' }] }],
    ['paga', { pagamentos: [{ statusPagamento: 'cancelado' }, { statusPagamento: 'aprovado' }] }],
  ]) as Map<string, VendaDetalhe>;
  const sales = ['parcelada', 'atrasada', 'desfeita', 'paga'].map((id) => sale(id));

  // Neither has a detail, so their own status has to tell.
  const undone = [sale('x', { statusPagamento: 'cancelado' }), sale('y', { statusPagamento: 'estornado' })];

  expect(classifySales([...sales, ...undone], pending, details)).toMatchObject([
    { saleClass: 'pending', openCentavos: 20_000, paidCentavos: 11_500 },
    { saleClass: 'pending', openCentavos: 30_000 },
    { saleClass: 'cancelled', openCentavos: 0 },
    { saleClass: 'received', openCentavos: 0 },
    { saleClass: 'cancelled', openCentavos: 0 },
    { saleClass: 'cancelled', openCentavos: 0 },
  ]);
});

test.each([
  ['today', ['10/03/2026 00:10:00', '']],
  ['7', ['10/03/2026 00:10:00', '09/03/2026 23:50:00', '']],
  ['30', ['10/03/2026 00:10:00', '09/03/2026 23:50:00', '03/03/2026 11:59:00', '']],
] as const)('the period %s keeps its sales, and those without a date', (period, kept) => {
  // Seen from noon on 10 March (month 2 counts from zero). 23:50 of the day before is only some
  // twelve hours back but no longer today; 11:59 on the 3rd misses the seven days by one minute.
  const dates = ['10/03/2026 00:10:00', '09/03/2026 23:50:00', '03/03/2026 11:59:00', '01/02/2026 10:00:00', ''];
  const sales = dates.map((dataCriacao) => sale(dataCriacao, { dataCriacao }));
  expect(salesOfPeriod(sales, period, new Date(2026, 2, 10, 12)).map(({ id }) => id)).toEqual(kept);
});

test.each([
  [0.5, null, '0.5 kg'],
  [2, 'UN', '2 UN'],
  [2, 'KG', '2 kg'],
  [1.5, 'm', '1.5 m'],
])('%s of the unit %s reads %s', (quantidade, unidade, text) => {
  expect(boughtQuantity({ quantidade, unidade } as ItemVendaDetalhe)).toBe(text);
});
