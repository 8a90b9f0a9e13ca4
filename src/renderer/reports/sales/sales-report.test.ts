import { expect, test } from 'vitest';
import { paymentColours, reportMethodLabel } from './payment-methods.ts';
import { averageTicket, monthLabel, paymentShares, soldQuantity } from './sales-figures.ts';

test.each([
  [undefined, 'Não informado'],
  ['pix', 'Pix da loja'],
  ['PIX', 'PIX'],
  ['cartao_debito', 'Débito antigo'],
  ['prazo', 'A Prazo'],
  ['vale_refeicao', 'vale_refeicao'],
])('%s is called %s', (code, label) => {
  const forms = [
    { codigo: 'pix', nome: 'Pix da loja' },
    { codigo: 'prazo', nome: '' },
  ];
  const all = [
    { codigo: 'pix', nome: 'Pix' },
    { codigo: 'cartao_debito', nome: 'Débito antigo' },
  ];
  expect(reportMethodLabel(code, forms, all)).toBe(label);
});

test('a method keeps its colour, and no two slices share one', () => {
  const codes = ['cash', 'dinheiro', 'pix', 'PIX', 'vale', 'cheque', 'vale_refeicao', 'boleto', 'cartao_credito'];
  const colours = paymentColours(codes);
  expect(new Set(colours).size).toBe(codes.length);
  expect(colours[2]).toBe(paymentColours(['pix'])[0]);
  expect(paymentColours(['boleto', 'pix'])[0]).toBe(paymentColours(['pix', 'boleto'])[1]);
});

test('amounts come as numbers or as text', () => {
  expect(averageTicket({ total: '100.50', count: 3 })).toBeCloseTo(33.5);
  expect(averageTicket({ total: 0, count: 0 })).toBe(0);
  const summary = (...totals: (number | string)[]) => totals.map((total) => ({ paymentMethod: '', total }));
  expect(paymentShares(summary('10', 20))).toEqual(['33.3', '66.7']);
  expect(paymentShares(summary(0, '0'))).toEqual(['0', '0']);
});

test('months and quantities are written short', () => {
  expect(monthLabel('3/2026')).toBe('Mar/2026');
  expect(soldQuantity({ nome: '', totalSold: 1.25, tipo_venda: 'peso' })).toBe('1,25 kg');
  expect(soldQuantity({ nome: '', totalSold: 2.6 })).toBe('3 un.');
});
