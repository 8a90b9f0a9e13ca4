import { read, write } from '@e965/xlsx';
import { expect, test } from 'vitest';
import { sampleFile } from '../../../../testing/sample-file.ts';
import type { Categoria } from '../../products/cadastros-record.ts';
import { markKnownRows } from './known-rows.ts';
import { readSheetRecords } from './sheet-records.ts';
import { newCategoryNames, parseSpreadsheetNumber, productRows } from './sheet-rows.ts';

const categories = [{ id: 'c1', descricao: 'Mercearia' } as Categoria];
const units = [
  { id: 2, codigo: 'kg', descricao: 'Quilograma', tipo: 'peso', ativo: true },
  { id: 1, codigo: 'un', descricao: 'Unidade', tipo: 'unidade', ativo: true },
];
const rowsOf = async (name: string, content: BlobPart = sampleFile(name)) =>
  productRows(await readSheetRecords(new File([content], name)), categories, units);

test.each<[string | number, number | null]>([
  ['12,50', 12.5],
  ['12.50', 12.5],
  ['1.234,56', 1234.56],
  ['1.500', 1500],
  [1.5, 1.5],
  ['1.234.567', 1234567],
  ['1,234.56', Number.NaN],
  ['R$ 1.234,56', 1234.56],
  ['R$\u00a03,5', 3.5],
  ['R$', null],
  ['US$ 5,00', Number.NaN],
  ['0x10', Number.NaN],
  ['  ', null],
])('the cell "%s" reads as %s', (cell, number) => {
  expect(parseSpreadsheetNumber(cell)).toBe(number);
  // A scale shows a kilo and a half so.
  expect(parseSpreadsheetNumber('1.500', { unidade_medida_codigo: 'kg' })).toBe(1.5);
});

test.each(['produtos-windows-1252.csv', 'produtos-utf-8.csv'])('%s keeps accents, commas and zeros', async (name) => {
  const rows = await rowsOf(name);
  expect(rows).toMatchObject([
    {
      numeroLinha: 2,
      nome: 'Pão de Mel',
      codigoBarras: '0012345678905',
      custo: 12.5,
      preco: 1234.56,
      estoque: 2.5,
      tipoVenda: 'peso',
      erro: null,
    },
    { numeroLinha: 4, nome: 'Bala; sortida', custo: 0, preco: 0.25, estoque: 0, unidadeMedidaId: 1, erro: null },
    { numeroLinha: 5, categoriaExiste: true, erro: 'Preço de venda inválido ou vazio.' },
  ]);
  expect(newCategoryNames(rows)).toEqual(['Doces e Balas']);
  expect(await rowsOf('de-um-sistema.xls', sampleFile(name))).toEqual(rows);
});

test('a workbook, new or old, gives a barcode in a number cell all its digits', async () => {
  const expected = [
    { numeroLinha: 4, codigoBarras: '7899990019017', custo: 14.5, preco: 29, categoriaExiste: true, erro: null },
  ];
  expect(await rowsOf('produtos.xlsx')).toMatchObject(expected);
  const old = write(read(sampleFile('produtos.xlsx')), { type: 'array', bookType: 'xls' });
  expect(await rowsOf('produtos.xls', old)).toMatchObject(expected);
  await expect(rowsOf('cortada.xlsx', sampleFile('produtos.xlsx').subarray(0, 700))).rejects.toThrow('Verifique');
});

test.each([
  [';Doces;1;2;;;', 'Nome é obrigatório.'],
  ['Bala;;1;2;;;', 'Categoria é obrigatória.'],
  ['Bala;Doces;-1;2;;;', 'Custo inválido ou vazio.'],
  ['Bala;Doces;1;2;;;;7,89E+12', expect.stringContaining('abreviado')],
  ['Bala;Doces;1;2;;;;7890000000000', expect.stringContaining('abreviado')],
  ['Bala;Doces;1;2;;;;190199000000', expect.stringContaining('abreviado')],
  ['Bala;Doces;1;2;abc;;', 'Estoque inválido.'],
  ['Bala;Doces;1;2;;abc;', 'Estoque mínimo inválido.'],
  ['Bala;Doces;1;2;;;dz', 'Unidade "dz" não encontrada. Use um destes códigos: kg, un.'],
])('the row %s is refused', async (row, erro) => {
  const header = 'NOME;Categoria;Custo;Preco de Venda;Estoque;Estoque minimo;Unidade;Código de barras';
  expect(await rowsOf('a.csv', `Nome: Ipê, loja 2\n${header}\n${row}`)).toMatchObject([{ numeroLinha: 3, erro }]);
});

test.each([
  [';', '"<table class=""ficha"">\n<tr><td>Torra; moagem</td></tr></table>"'],
  [',', '<p>Torra m&eacute;dia</p>'.repeat(9)],
])('an online shop describes its products in HTML, between cells parted by "%s"', async (separator, description) => {
  const lines = [
    ['Nome', 'Descrição', 'Categoria', 'Custo', 'Preço de venda'],
    ['Café', description, 'Mercearia', '12.50', '25'],
  ];
  const sheet = lines.map((cells) => cells.join(separator)).join('\r\n');
  expect(await rowsOf('loja.csv', sheet)).toMatchObject([{ nome: 'Café', custo: 12.5, preco: 25, erro: null }]);
});

test.each([
  ['SEM GTIN', ''],
  ['sem', ''],
  ['7 898888 000014', '7898888000014'],
  ['AB 12', 'AB 12'],
  ['2000300000000', '2000300000000'],
])('the barcode "%s" is stored as "%s"', async (written, codigoBarras) => {
  const sheet = `Nome;Categoria;Custo;Preço de venda;Código de barras\nBala;Doces;1;2;${written}`;
  expect(await rowsOf('a.csv', sheet)).toMatchObject([{ codigoBarras, erro: null }]);
});

test('a row is refused for a taken barcode, and known by the name of a product that no other row stands for', async () => {
  const rows = await rowsOf(
    'a.csv',
    `Nome;Categoria;Codigo de barras;Custo;Preço de venda
Sabão;Limpeza;789;1;2
BALA  de mel;Doces;;1;2
Bala de Mel;Doces;;1;2
Vela;Casa;7899990014567;1;2
Cola;Casa;7 898888 000014;1;2
Lixa;Casa;7899990014574;1;2`,
  );
  const product = (nome: string, codigo_barras: string) => ({ nome, codigo_barras });
  const products = [
    product('Sabão em Barra', '0789'),
    product('Bala de Mel', ''),
    product('Vela', '123'),
    product('Cola Branca', '7 898888 000014'),
    product('Lixa', 'SEM GTIN'),
  ];
  const known = markKnownRows(rows, products).map(({ erro, jaImportado }) => erro ?? jaImportado);
  const taken = (nome: string) => `O produto "${nome}" já tem este código de barras.`;
  expect(known).toEqual([taken('Sabão em Barra'), true, false, false, taken('Cola Branca'), true]);
});
