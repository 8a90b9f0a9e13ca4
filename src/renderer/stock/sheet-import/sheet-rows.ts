import { searchKey } from '../../data/search-text.ts';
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
}

/** The trimmed texts of a row, by the headers above them. */
export interface SheetRecord {
  rowNumber: number;
  cells: ReadonlyMap<string, string>;
}

export function productRows(
  records: readonly SheetRecord[],
  categories: readonly Categoria[],
  units: readonly UnidadeMedida[],
): LinhaImportacaoPlanilha[] {
  const categoryKeys = new Set(categories.map(({ descricao }) => normalizeCategoryKey(descricao)));
  return records.flatMap(({ rowNumber, cells }) => {
    const text = (...headers: string[]) => cells.get(headers.find((header) => cells.has(header)) ?? '') ?? '';
    const number = (...headers: string[]) => parseSpreadsheetNumber(text(...headers));
    const unitText = text('Unidade*', 'Unidade');
    const unit = unitText ? unitCoded(units, unitText) : defaultUnit(units);
    const row = {
      numeroLinha: rowNumber,
      nome: text('Nome*', 'Nome'),
      categoriaNome: text('Categoria*', 'Categoria'),
      codigoBarras: text('Código de barras'),
      custo: number('Custo*', 'Custo'),
      preco: number('Preço de venda*', 'Preço de venda', 'Preco de venda'),
      estoque: number('Estoque*', 'Estoque') ?? 0,
      estoqueMinimo: number('Estoque mínimo', 'Estoque minimo') ?? 0,
      unidadeCodigo: unit?.codigo || unitText || 'un',
      unidadeMedidaId: unit?.id ?? null,
    };
    if (!row.nome && !row.categoriaNome && row.custo === null && row.preco === null) return [];
    return {
      ...row,
      tipoVenda: unit?.tipo === 'peso' ? 'peso' : 'unitario',
      erro: cellError(row) ?? (unit ? null : unknownUnit(unitText, units)),
      categoriaExiste: Boolean(row.categoriaNome) && categoryKeys.has(normalizeCategoryKey(row.categoriaNome)),
    };
  });
}

/** Reads 12,50, 12.50 and 1.234,56. Null for an empty cell, NaN for all else: 1,234.56 could be taken for 1,23. */
export function parseSpreadsheetNumber(cell: string | number | null | undefined): number | null {
  const text = String(cell ?? '').trim();
  if (!text) return null;
  if (/,.*\./.test(text)) return Number.NaN;
  const readings = [text, text.replaceAll('.', '')].map((written) => written.replace(',', '.'));
  const number = Number(readings.find((reading) => /^[+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?$/i.test(reading)));
  return Number.isFinite(number) ? number : Number.NaN;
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

function cellError(row: Omit<LinhaImportacaoPlanilha, 'tipoVenda' | 'erro' | 'categoriaExiste'>): string | null {
  const isAmount = (value: number | null) => value !== null && value >= 0;
  if (!row.nome) return 'Nome é obrigatório.';
  if (!row.categoriaNome) return 'Categoria é obrigatória.';
  if (!isAmount(row.custo)) return 'Custo inválido ou vazio.';
  if (!isAmount(row.preco)) return 'Preço de venda inválido ou vazio.';
  if (Number.isNaN(row.estoque)) return 'Estoque inválido.';
  return Number.isNaN(row.estoqueMinimo) ? 'Estoque mínimo inválido.' : null;
}

function unknownUnit(text: string, units: readonly UnidadeMedida[]): string {
  const codes = units.map(({ codigo }) => codigo).join(', ') || 'un';
  return `Unidade "${text}" não encontrada. Use um destes códigos: ${codes}.`;
}
