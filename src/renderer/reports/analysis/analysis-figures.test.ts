import { expect, test } from 'vitest';
import type { AnaliseOperacional, ResultadoItem } from '../dashboard-record.ts';
import { periodFigures } from './period-figures.ts';
import { mergeResults, nextSort, resultPages, searchRows, sortResults } from './result-rows.ts';

const month = { startDate: '2026-03-01', endDate: '2026-03-31' };
const figures = (analise: object | null, period = month) => periodFigures(analise as AnaliseOperacional, period);

test.each([
  ['no answer', null, { receitaTotal: 0, despesasTotal: 0, margemLucro: 0, ticketMedio: 0, diasPeriodo: 31 }],
  ['a revenue of 0 in the summary', { resumo: { receitaTotal: 0 }, vendas: { total: 500 } }, { receitaTotal: 500 }],
  [
    'a net revenue that nobody names',
    { resumo: { receitaTotal: 500, receitaLiquida: 0 }, vendas: { receitaLiquida: 0, custoProdutos: 200 } },
    { receitaLiquida: 300 },
  ],
  [
    'every kind of expense',
    {
      resumo: { receitaTotal: 1000 },
      contasPagas: { totalDespesas: 100 },
      salarios: { total: 200 },
      taxasCartao: { totalTaxas: 30 },
      comissoes: { total: 50 },
      vendas: { custoProdutos: 300, count: 10 },
      vales: { total: 20 },
    },
    { despesasTotal: 700, lucroLiquido: 300, margemLucro: 30, ticketMedio: 100, lucroLiquidoPorVenda: 30 },
  ],
  [
    'a result of exactly nothing',
    { resumo: { receitaTotal: 0.3 }, salarios: { total: 0.1 }, vales: { total: 0.2 } },
    { lucroLiquido: 0, lucroLiquidoPorDia: 0 },
  ],
  ['a loss', { salarios: { total: 310 } }, { lucroLiquido: -310, lucroLiquidoPorDia: -10, margemLucro: 0 }],
])('%s', (_, analise, expected) => {
  expect(figures(analise)).toMatchObject(expected);
});

test('days are counted on the calendar', () => {
  const daysOf = (startDate: string, endDate: string) => figures(null, { startDate, endDate }).diasPeriodo;
  expect(daysOf('2026-03-10', '2026-03-10')).toBe(1);
  expect(daysOf('2026-03-10', '2026-03-09')).toBe(0);
  expect(daysOf('2018-11-01', '2018-11-30')).toBe(30);
});

const row = (nome: string, receita: number, custo: number, more = {}): ResultadoItem => ({
  id: nome,
  nome,
  quantidade: 1,
  receita,
  custo,
  lucro: 1,
  margem: 1,
  ...more,
});

test('rows of one product become one, and a single row keeps what the server says', () => {
  const merged = mergeResults([row('Arroz', 100, 60), row('Sal', 9, 3), row('Arroz', 50, 50)]);
  expect(merged).toMatchObject([
    { nome: 'Arroz', quantidade: 2, receita: 150, custo: 110, lucro: 40 },
    { nome: 'Sal', lucro: 1, margem: 1 },
  ]);
  expect(merged[0]?.margem).toBeCloseTo(26.667);
  expect(mergeResults([row('Avulso', 1, 0, { id: '' }), row('Avulso', 2, 0, { id: '' })])).toHaveLength(1);
});

test('rows are found by a part of their name, and sorted by a heading', () => {
  const rows = [row('Café', 1, 0), row('Arroz', 3, 0), row('Sal', 3, 0)];
  const names = (found: readonly ResultadoItem[]) => found.map(({ nome }) => nome);
  expect(names(searchRows(rows, ' CAF '))).toEqual(['Café']);
  const byProfit = { key: 'lucro', direction: 'desc' } as const;
  expect(nextSort(byProfit, 'lucro')).toEqual({ key: 'lucro', direction: 'asc' });
  expect(names(sortResults(rows, nextSort(byProfit, 'receita')))).toEqual(['Arroz', 'Sal', 'Café']);
});

test.each([
  [10, 5, [1, null, 4, 5, 6, null, 10]],
  [10, 1, [1, 2, null, 10]],
  [10, 3, [1, 2, 3, 4, null, 10]],
  [3, 3, [1, 2, 3]],
])('of %d pages with page %d open', (pageCount, page, expected) => {
  expect(resultPages(pageCount, page)).toEqual(expected);
});
