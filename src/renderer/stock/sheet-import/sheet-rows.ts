import { typedNumber } from '../../data/numbers.ts';
import { type ProductUnit, withoutThousandsPoints } from '../../data/product-units.ts';
import { searchKey } from '../../data/search-text.ts';
import { writtenBarcode } from '../../products/barcode-rules.ts';
import type { Categoria, UnidadeMedida } from '../../products/cadastros-record.ts';
import type { TipoVendaProduto } from '../../products/produto-record.ts';

/** A product's row of the sheet. Its numbers are NaN where the cell holds something else. */
export interface LinhaImportacaoPlanilha {
  /** As the spreadsheet program numbers it. */
  numeroLinha: number;
  nome: string;
  categoriaNome: string;
  codigoBarras: string;
  custo: number | null;
  preco: number | null;
  estoque: number;
  estoqueMinimo: number;
  unidadeCodigo: string;
  unidadeMedidaId: number | null;
  tipoVenda: TipoVendaProduto;
  /** The first thing wrong with it. */
  erro: string | null;
  categoriaExiste: boolean;
  /** A product of its name is there already. */
  jaImportado: boolean;
}

export interface SheetRecord {
  rowNumber: number;
  /** By the headers above, as `searchKey` folds them: some sheets are written in capitals. */
  cells: ReadonlyMap<string, SheetCell>;
}

/** A number cell holds a number, every other one its trimmed text. */
export type SheetCell = string | number;

export function productRows(
  records: readonly SheetRecord[],
  categories: readonly Categoria[],
  units: readonly UnidadeMedida[],
): LinhaImportacaoPlanilha[] {
  const categoryKeys = new Set(categories.map(({ descricao }) => normalizeCategoryKey(descricao)));
  return records.flatMap(({ rowNumber, cells }) => {
    const cell = (...headers: string[]) => cells.get(headers.find((header) => cells.has(header)) ?? '') ?? '';
    const text = (...headers: string[]) => String(cell(...headers));
    const unitText = text('unidade*', 'unidade');
    const unit = unitText ? unitCoded(units, unitText) : defaultUnit(units);
    const price = (...headers: string[]) => parseSpreadsheetNumber(cell(...headers));
    const quantity = (...headers: string[]) =>
      parseSpreadsheetNumber(cell(...headers), { unidade_medida_codigo: unit?.codigo }) ?? 0;
    const row = {
      numeroLinha: rowNumber,
      nome: text('nome*', 'nome'),
      categoriaNome: text('categoria*', 'categoria'),
      codigoBarras: writtenBarcode(text('codigo de barras')),
      custo: price('custo*', 'custo'),
      preco: price('preco de venda*', 'preco de venda'),
      estoque: quantity('estoque*', 'estoque'),
      estoqueMinimo: quantity('estoque minimo'),
      unidadeCodigo: unit?.codigo || unitText || 'un',
      unidadeMedidaId: unit?.id ?? null,
    };
    if (!row.nome && !row.categoriaNome && row.custo === null && row.preco === null) return [];
    return {
      ...row,
      tipoVenda: unit?.tipo === 'peso' ? 'peso' : 'unitario',
      erro: cellError(row) ?? (unit ? null : unknownUnit(unitText, units)),
      categoriaExiste: Boolean(row.categoriaNome) && categoryKeys.has(normalizeCategoryKey(row.categoriaNome)),
      jaImportado: false,
    };
  });
}

/**
 * Reads the texts 12,50, 12.50 and R$ 1.234,56; 1.234 is a thousand, unless it counts kilograms. Null for an empty cell, NaN for
 * all else: 1,234.56 could be taken for 1,23.
 */
export function parseSpreadsheetNumber(cell: SheetCell | null | undefined, unit: ProductUnit = {}): number | null {
  if (typeof cell === 'number') return cell;
  const text = cell?.trim().replace(/^R\$\s*/i, '');
  return text ? typedNumber(withoutThousandsPoints(text, unit)) : null;
}

export function normalizeCategoryKey(name: string): string {
  return searchKey(name).replace(/\s+/g, ' ');
}

/** The categories that the rows need created, each as its first row spells it. */
export function newCategoryNames(rows: readonly LinhaImportacaoPlanilha[]): string[] {
  const names = new Map<string, string>();
  for (const { categoriaNome, categoriaExiste } of rows) {
    const key = normalizeCategoryKey(categoriaNome);
    if (!categoriaExiste && !names.has(key)) names.set(key, categoriaNome);
  }
  return [...names.values()];
}

export function defaultUnit(units: readonly UnidadeMedida[]): UnidadeMedida | undefined {
  return unitCoded(units, 'un') ?? units[0];
}

export function unitCoded(units: readonly UnidadeMedida[], code: string): UnidadeMedida | undefined {
  return units.find(({ codigo }) => codigo.toLowerCase() === code.toLowerCase());
}

type ReadCells = Pick<
  LinhaImportacaoPlanilha,
  'nome' | 'categoriaNome' | 'codigoBarras' | 'custo' | 'preco' | 'estoque' | 'estoqueMinimo'
>;

function cellError(row: ReadCells): string | null {
  const isAmount = (value: number | null) => value !== null && value >= 0;
  if (!row.nome) return 'Nome é obrigatório.';
  if (!row.categoriaNome) return 'Categoria é obrigatória.';
  if (SHORTENED_NUMBER.test(row.codigoBarras)) return SHORTENED_BARCODE;
  if (!isAmount(row.custo)) return 'Custo inválido ou vazio.';
  if (!isAmount(row.preco)) return 'Preço de venda inválido ou vazio.';
  if (Number.isNaN(row.estoque)) return 'Estoque inválido.';
  return Number.isNaN(row.estoqueMinimo) ? 'Estoque mínimo inválido.' : null;
}

/**
 * A spreadsheet program that saves a CSV writes 7,89E+12 for a barcode, or 7,89123E+12 where the cell is wider. Saved again as a
 * workbook, these are 7890000000000 and 7891230000000. A shop's own codes begin with 2, and may end so.
 */
const SHORTENED_NUMBER = /^(\d([.,]\d+)?e\+\d+|[13-9]\d{5}(0{6}|\d?0{7}))$/i;
const SHORTENED_BARCODE = 'Código de barras abreviado ao salvar em CSV. Salve a planilha original em Excel (.xlsx).';

function unknownUnit(text: string, units: readonly UnidadeMedida[]): string {
  const codes = units.map(({ codigo }) => codigo).join(', ') || 'un';
  return `Unidade "${text}" não encontrada. Use um destes códigos: ${codes}.`;
}
