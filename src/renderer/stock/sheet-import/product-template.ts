/*
 * Builds the sample workbook for the product import: one sheet with headers and two example rows,
 * and one with instructions in plain text. Both take the units passed in, so that the examples and
 * the instructions show codes that exist, and fall back on fixed texts where there is none.
 */
import { downloadWorkbook, type Sheet, type WorkbookCell } from '../../data/workbook.ts';
import type { UnidadeMedida } from '../../products/cadastros-record.ts';
import { defaultUnit, unitCoded } from './sheet-rows.ts';

export function downloadProductImportTemplate(units: readonly UnidadeMedida[]): Promise<void> {
  return downloadWorkbook('modelo-importacao-produtos.xlsx', productsSheet(units), instructionsSheet(units));
}

/**
 * The order counts: productsSheet fills a column from the row's value at the same place, so
 * 'Custo*' at place 3 reads 2.5 from the first example. A header can't move without its value in
 * both rows.
 */
const PRODUCT_IMPORT_HEADERS = [
  { title: 'Nome*', width: 30 },
  { title: 'Categoria*', width: 18 },
  { title: 'Código de barras', width: 18 },
  { title: 'Custo*', width: 10 },
  { title: 'Preço de venda*', width: 14 },
  { title: 'Estoque*', width: 10 },
  { title: 'Estoque mínimo', width: 14 },
  { title: 'Unidade*', width: 10 },
];

function productsSheet(units: readonly UnidadeMedida[]): Sheet<WorkbookCell[]> {
  return {
    name: 'Produtos',
    columns: PRODUCT_IMPORT_HEADERS.map((header, place) => ({ ...header, cell: (row) => row[place] })),
    rows: [
      ['Coca-Cola 350ml', 'Bebidas', '7894900011517', 2.5, 5, 50, 10, defaultUnit(units)?.codigo ?? 'un'],
      ['Queijo Mussarela (kg)', 'Frios', '', 28, 42, 5, 1, unitCoded(units, 'kg')?.codigo ?? 'kg'],
    ],
  };
}

function instructionsSheet(units: readonly UnidadeMedida[]): Sheet<string> {
  // An empty list joins to an empty text, which || replaces and ?? would keep.
  const unitList =
    units.map(({ codigo, descricao }) => `${codigo} (${descricao})`).join(', ') ||
    'consulte a lista de unidades cadastradas em Produtos > Configurações';
  return {
    name: 'Instruções',
    columns: [{ title: 'Instrução', width: 100, cell: (instruction) => instruction }],
    rows: [
      'Campos com * são obrigatórios.',
      'Categoria: se o nome digitado não existir ainda, o sistema cria a categoria automaticamente durante a importação.',
      'Custo e Preço de venda: use número, com vírgula ou ponto (ex: 12,50 ou 12.50).',
      'Estoque mínimo: se deixar em branco, entra como 0.',
      `Unidade: use exatamente um destes códigos, já cadastrados no sistema: ${unitList}.`,
      "Se deixar a unidade em branco, entra como 'un'.",
      'Apague as linhas de exemplo antes de preencher os seus produtos.',
    ],
  };
}
