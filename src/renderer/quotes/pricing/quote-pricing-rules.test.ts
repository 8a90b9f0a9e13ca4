/*
 * Checks the arithmetic of a quote's lines, general discount and totals, both as edited in reais
 * and as stored in centavos. Most tests are tables whose rows name only what differs from a plain
 * line of one unit at 10 reais. Several of them guard the round trip: what was stored must come
 * out of the editor with the same centavos.
 */
import { expect, test } from 'vitest';
import {
  areLinesComplete,
  type DescontoGeral,
  editableGeneralDiscount,
  editableLine,
  type LinhaItemOrcamento,
  lineAmounts,
  quoteTotals,
  semDescontoGeral,
  storedLine,
  storedTotals,
} from './quote-pricing-rules.ts';

// An amount is taken off each unit, so 1 real off 3 units is 300 centavos, and 15 reais off a
// price of 10 stops at the price. For the part of a centavo, 0.35 × 999 is 349.65, which rounds to
// 350.
test.each<[string, Partial<LinhaItemOrcamento>, { bruto: number; desconto: number; total: number }]>([
  [
    '10 % off',
    { quantidade: 2, descontoTipo: 'percentual', desconto: 10 },
    { bruto: 2000, desconto: 200, total: 1800 },
  ],
  ['reais per unit', { quantidade: 3, desconto: 1 }, { bruto: 3000, desconto: 300, total: 2700 }],
  ['never below nothing', { desconto: 15 }, { bruto: 1000, desconto: 1000, total: 0 }],
  ['a part of a centavo', { quantidade: 0.35, precoUnitario: 9.99 }, { bruto: 350, desconto: 0, total: 350 }],
  ['empty fields', { quantidade: null, precoUnitario: null, desconto: null }, { bruto: 0, desconto: 0, total: 0 }],
])('a line comes to its price less its discount: %s', (_, fields, expected) => {
  expect(lineAmounts(line(fields))).toEqual(expected);
});

test.each<[string, DescontoGeral, number, number]>([
  ['a percentage of what the lines leave', { tipo: 'percentual', valor: 10 }, 1000, 9000],
  ['rounded once', { tipo: 'percentual', valor: 12.345 }, 1235, 8765],
  ['at most what is left', { tipo: 'valor', valor: 200 }, 10000, 0],
  ['none', semDescontoGeral, 0, 10000],
])('the general discount comes off last: %s', (_, geral, descontoGeral, total) => {
  // 105 reais less 5 leave 10000 centavos, the base of the general discount: 10 % is 1000, not the
  // 1050 of the subtotal. 12.345 % is 1234.5, rounded to 1235, and the total is what remains,
  // 8765, instead of being rounded by itself.
  const lines = [line({ precoUnitario: 105, desconto: 5 })];
  expect(quoteTotals(lines, geral)).toMatchObject({ subtotal: 10500, descontosItens: 500, descontoGeral, total });
});

// 100 centavos over 3 units are a third of a real each, which gives 100 again only because the
// editor keeps the fraction. The 77 comes without a percentage, which would read as 0 % and lose
// it, so that line is edited as an amount.
test.each([
  ['a third of a centavo per unit', { quantidade: 3, desconto_centavos: 100 }],
  ['a percentage', { desconto_tipo: 'percentual' as const, desconto_percentual: 12.5, desconto_centavos: 125 }],
  ['a percentage that gives another amount', { desconto_tipo: 'percentual' as const, desconto_centavos: 77 }],
  ['a part of a kilogram', { quantidade: 0.355, preco_unitario_centavos: 4999, desconto_centavos: 7 }],
])('a stored line keeps its centavos when it is saved untouched: %s', (_, fields) => {
  const item = { descricao: 'Óleo', quantidade: 1, preco_unitario_centavos: 1000, ...fields };
  expect(storedLine(editableLine(item))).toMatchObject({
    quantidade: item.quantidade,
    preco_unitario_centavos: item.preco_unitario_centavos,
    desconto_centavos: item.desconto_centavos,
  });
});

test.each([
  ['a whole percentage', 10000, { desconto_geral_centavos: 1000 }, { tipo: 'percentual', valor: 10 }],
  ['another share', 10000, { desconto_geral_centavos: 1234 }, { tipo: 'valor', valor: 12.34 }],
  ['nearly a whole percentage', 100000, { desconto_geral_centavos: 10005 }, { tipo: 'valor', valor: 100.05 }],
  ['nothing to take a share of', 0, { desconto_geral_centavos: 500 }, { tipo: 'valor', valor: 5 }],
  [
    'none, whatever the lines have',
    10000,
    { desconto_geral_centavos: 0, total_descontos_centavos: 700 },
    semDescontoGeral,
  ],
  ['told only with that of the lines', 10000, { total_descontos_centavos: 733 }, { tipo: 'valor', valor: 2.33 }],
])('a stored general discount is edited as what gives it back: %s', (_, base, fields, expected) => {
  // The line costs 500 more than the base and has 500 off, so exactly the base is left. 1234 of
  // 10000 is nearest to 12 %, but that gives 1200, so it stays an amount. A total of 733 less the
  // line's 500 leaves 233. A stored 0 counts as an answer, so the 700 beside it isn't consulted.
  const itens = [{ descricao: 'Óleo', quantidade: 1, preco_unitario_centavos: base + 500, desconto_centavos: 500 }];
  expect(editableGeneralDiscount({ itens, ...fields })).toEqual(expected);
});

test('a stored quote shows the share of its general discount, and its own total', () => {
  const itens = [{ descricao: 'Óleo', quantidade: 2, preco_unitario_centavos: 5000, desconto_centavos: 1000 }];
  // The share is 900 of the 9000 that the line's discount leaves, not of the 10000 before it.
  expect(storedTotals({ itens, desconto_geral_centavos: 900, valor_total_centavos: 8100 })).toEqual({
    subtotal: 10000,
    descontosItens: 1000,
    descontoGeral: 900,
    descontoGeralPercentual: 10,
    total: 8100,
  });
});

// Zero and empty differ for a price: 0 is a free service, null is a field still to be filled. One
// incomplete line is enough to hold back the rest.
test.each([
  ['no line', [], false],
  ['a line without a price', [{}, { precoUnitario: null }], false],
  ['a line without a quantity', [{ quantidade: null }], false],
  ['a free service', [{ precoUnitario: 0 }], true],
])('an amount left empty holds a quote back: %s', (_, fields, expected) => {
  expect(areLinesComplete(fields.map(line))).toBe(expected);
});

function line(fields: Partial<LinhaItemOrcamento>): LinhaItemOrcamento {
  const item = { descricao: 'Óleo', quantidade: 1, preco_unitario_centavos: 1000, desconto_centavos: 0 };
  // The fields come last, in the editor's units of reais, so a null in a row really empties the
  // field.
  return { ...editableLine(item), ...fields };
}
