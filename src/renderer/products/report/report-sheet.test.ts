import { read, utils } from '@e965/xlsx';
import { expect, test } from 'vitest';
import { workbookBytes } from '../../data/workbook.ts';
import { normalizeProduto, type ProdutoRecebido } from '../produto-record.ts';
import { toProductReportRows } from './report-rows.ts';
import { productReportSheet } from './report-sheet.ts';

async function exported(products: Partial<ProdutoRecebido>[], incluirTamanho = false) {
  const rows = toProductReportRows(products.map((product) => normalizeProduto(product as ProdutoRecebido)));
  const sheet = read(await workbookBytes(productReportSheet(rows, incluirTamanho))).Sheets.Produtos ?? {};
  return { sheet, lines: utils.sheet_to_json(sheet, { header: 1, defval: null }) };
}

test('the spreadsheet lists by name, with the columns that some product fills', async () => {
  const { lines } = await exported(
    [
      { nome: 'banana', custo: 2.5, estoque: 1, estoque_reservado: 2, tamanho: 'M' },
      { nome: 'ágata', custo: 9, custo_oculto: true, estoque: 5, estoque_minimo: 5 },
      { nome: 'Abacaxi', codigo_barras: '0012', estoque: 1.3, estoque_reservado: 0.1, unidade_medida_codigo: 'kg' },
    ],
    true,
  );
  expect(lines).toEqual([
    [
      'Produto',
      'Código de barras',
      'Custo',
      'Qtd atual',
      'Reservado',
      'Disponível',
      'Unidade',
      'Tamanho',
      'Status do estoque',
    ],
    ['Abacaxi', '0012', 0, 1.3, 0.1, 1.2, 'kg', null, 'Estoque adequado'],
    ['ágata', null, null, 5, 0, 5, 'un', null, 'Estoque baixo'],
    ['banana', null, 2.5, 1, 2, 0, 'un', 'M', 'Estoque adequado'],
  ]);
});

test('hidden costs leave no column, and a name is never a formula', async () => {
  const { sheet, lines } = await exported([{ nome: '=1+1', custo: 9, custo_oculto: true }]);
  expect(lines).toEqual([
    ['Produto', 'Código de barras', 'Qtd atual', 'Unidade', 'Status do estoque'],
    ['=1+1', null, 0, 'un', 'Acabou o estoque'],
  ]);
  expect(sheet.A2.f).toBeUndefined();
});
