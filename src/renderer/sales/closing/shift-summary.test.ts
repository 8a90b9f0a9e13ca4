/*
 * Checks the closing balance, the drawer's totals and the wording of a shift's span or day. The
 * cases start from an empty summary and override just the figures they are about.
 */
import { expect, test } from 'vitest';
import { emptyResumoCaixa } from '../../data/caixa/resumo-caixa.ts';
import type { DinheiroGavetaDetalhe, ResumoCaixa } from '../caixa-record.ts';
import { cashClosingBalance, drawerTotals, shiftDescription } from './shift-summary.ts';

/**
 * The day given here is what the case without any figures expects to read in full.
 */
const summary = (figures: Partial<ResumoCaixa>) => ({ ...emptyResumoCaixa('05/03/2025'), ...figures });
const debt = (total: number) => ({ tipo: 'abatimento' as const, total, quantidadeDeRecebimentos: 1 });

// In the first case 100 + 250.5 + 20 + 40 + 25 = 435.5 comes in and 50 + 3.2 = 53.2 goes out,
// leaving 382.3; the 999 on credit stays out. Plain floating point would make 0.1 + 0.2 slightly
// more than 0.3, which `toBe` rejects.
test.each<[string, Partial<ResumoCaixa>, number]>([
  [
    'everything that came in and went out, but no credit sale',
    {
      valorAbertura: 100,
      totalVendas: 250.5,
      totalVendasPrazo: 999,
      cargasCredito: 20,
      recebimentosDeDividas: [debt(30), debt(10)],
      totalSaidas: 50,
      totalEntradas: 25,
      totalTaxas: 3.2,
    },
    382.3,
  ],
  ['whole centavos', { valorAbertura: 0.1, totalVendas: 0.2 }, 0.3],
  ['more taken out than there was', { valorAbertura: 10, totalSaidas: 25.5 }, -15.5],
  ['figures that are absent', { totalTaxas: undefined, recebimentosDeDividas: undefined }, 0],
])('the balance: %s', (_, figures, balance) => {
  expect(cashClosingBalance(summary(figures))).toBe(balance);
});

test('a cash payment that tells nothing of what was handed over counts as exact, unless cash was given back', () => {
  const payments = [
    { valorDinheiro: 55.8, recebido: 60, troco: 4.2, liquidoGaveta: 55.8 },
    { valorDinheiro: 10.1, recebido: 0, troco: 0, liquidoGaveta: 10.1 },
    { valorDinheiro: -5, recebido: 0, troco: 5, liquidoGaveta: -5 },
  ] as DinheiroGavetaDetalhe[];
  // Received is 60 + 10.1 + 0: the second payment falls back to its cash value, and the negative
  // one is held at 0. Change is 4.2 + 0 + 5.
  expect(drawerTotals(payments)).toEqual({ cashSales: 60.9, received: 70.1, change: 9.2, net: 60.9 });
});

// São Paulo is three hours behind UTC in these dates, so 01:30Z on the 6th is still 22:30 on the
// 5th. A day that can't be parsed, such as "hoje", is returned as written.
test.each<[Partial<ResumoCaixa>, string]>([
  [{ periodo: { inicio: null, fim: null, inicioFormatado: 'ontem', fimFormatado: 'hoje' } }, 'ontem até hoje'],
  [
    { periodo: { inicio: '2025-03-05T11:00:00Z', fim: '2025-03-06T01:30:00Z' } },
    '05/03/2025 08:00 até 05/03/2025 22:30',
  ],
  [{}, '05 de março de 2025'],
  [{ data: '2025-03-05' }, '05 de março de 2025'],
  [{ data: 'hoje' }, 'hoje'],
])('a shift is described by its span, else by its day: %j', (figures, text) => {
  expect(shiftDescription(summary(figures))).toBe(text);
});
