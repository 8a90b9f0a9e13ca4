import { expect, test } from 'vitest';
import type { DetalhePagamentoComissao, ValeColaborador } from '../comissao-record.ts';
import { formatReferenceDateBr } from '../payment-dates.ts';
import { advancesCsv, buildAdvancesHtml } from './advances-export.ts';
import { buildCommissionReceiptHtml, commissionReceiptCsv, receiptFigures } from './commission-receipt.ts';

const row = (tipo_item: string, valor_pago: number, more: Partial<DetalhePagamentoComissao> = {}) => ({
  id: `${tipo_item} ${valor_pago}`,
  tipo_item,
  item_nome: 'Cesta',
  cliente_nome: null,
  criado_em: '2026-03-05T12:00:00',
  forma_pagamento: null,
  total_item_centavos: null,
  valor_pago,
  ...more,
});
const rows = [row('servico', 30, { total_item_centavos: 30_000 }), row('comissao_extra', 20), row('vale', 10)];
const receipt = { nome: 'Ana "Nina" Souza', rows, totalPago: 38, dataReferencia: '05/03/2026' };

test.each([
  ['a fee is the gap to what was paid', { rows, totalPago: 38 }, { linhas: 4000, taxa: 200 }],
  ['more paid than the lines is no fee', { rows, totalPago: 45 }, { linhas: 4000, taxa: 0 }],
  ['without lines the total stands for them', { rows: [], totalPago: 45 }, { linhas: 4500, taxa: 0 }],
])('%s', (_, payment, figures) => {
  expect(receiptFigures(payment)).toEqual(figures);
});

test('the receipt as a spreadsheet', () => {
  expect(commissionReceiptCsv(receipt).split('\n')).toEqual([
    '\uFEFF"Comprovante de Comissão - Ana ""Nina"" Souza"',
    '"Total pago: R$ 38,00"',
    '',
    '"Tipo";"Item";"Cliente";"Data";"Forma de Pagamento";"Valor Venda (R$)";"Comissão/Desconto (R$)"',
    '"Serviço";"Cesta";"";"05/03/2026";"-";"300.00";"30.00"',
    '"Item";"Cesta";"";"05/03/2026";"-";"0.00";"20.00"',
    '"Vale";"Cesta";"";"05/03/2026";"-";"0.00";"- 10.00"',
    '"";"";"";"";"";"(-) Repasse de taxa";"- 2.00"',
    '"Total líquido: R$ 38,00"',
  ]);
});

test('a name that looks like a formula stays a name', () => {
  const vale = { data_vale: '2026-03-05', colaborador_nome: '=1+1', valor_centavos: 123_450, status: 'ativo' };
  expect(advancesCsv([vale as ValeColaborador])).toContain(`"05/03/2026";"'=1+1";"1234,50";"ativo"`);
});

test('names are text on paper, never markup', () => {
  const nome = '<img src=x>';
  expect(buildCommissionReceiptHtml({ ...receipt, nome })).not.toContain(nome);
  expect(buildAdvancesHtml([{ colaborador_nome: nome } as ValeColaborador])).not.toContain(nome);
});

test.each([
  ['2026-03-10T23:30:00Z', '10/03/2026'],
  ['2026-03-05', '05/03/2026'],
  ['05/03/2026', '05/03/2026'],
  ['', '-'],
])('the day of %j is %s', (text, day) => {
  expect(formatReferenceDateBr(text)).toBe(day);
});
