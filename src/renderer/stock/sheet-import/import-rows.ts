/*
 * Turns a spreadsheet into products in two calls, with the user's check between them.
 * readProductImportSpreadsheet reads the file and marks the rows that have an error or are there
 * already; importSpreadsheetRows takes the sheet back and writes the rows that readyRows lets
 * through. Products are loaded again before writing, since some may have been added meanwhile. A
 * row that fails is reported and the next ones go on.
 */
import { apiErrorMessage } from '../../data/api-error.ts';
import type { Categoria, UnidadeMedida } from '../../products/cadastros-record.ts';
import { criarCategoria, listarCategorias } from '../../products/categorias.ts';
import { loadAllProducts } from '../../products/list/load-all-products.ts';
import type { ProdutoPayload } from '../../products/produto-record.ts';
import { criarProduto } from '../../products/produtos.ts';
import { listarUnidadesMedida } from '../../products/unidades-medida.ts';
import { markKnownRows } from './known-rows.ts';
import { readSheetRecords } from './sheet-records.ts';
import { type LinhaImportacaoPlanilha, newCategoryNames, normalizeCategoryKey, productRows } from './sheet-rows.ts';

export interface ReadSpreadsheet {
  rows: LinhaImportacaoPlanilha[];
  /** As they were when the rows were read. */
  categories: Categoria[];
  /** The user wants a second product of each name that is there already. */
  incluirDeNovo: boolean;
}

export function readyRows({ rows, incluirDeNovo }: ReadSpreadsheet): LinhaImportacaoPlanilha[] {
  return rows.filter(({ erro, jaImportado }) => !erro && (incluirDeNovo || !jaImportado));
}

export interface ResultadoImportacaoPlanilha {
  sucessos: number;
  erros: string[];
}

export async function readProductImportSpreadsheet(file: File, knownUnits: UnidadeMedida[]): Promise<ReadSpreadsheet> {
  // The reads don't depend on one another and run together; if one fails, the whole reading fails.
  // Units are fetched only when the caller has none.
  const [categories, products, units, records] = await Promise.all([
    listarCategorias('produto'),
    loadAllProducts('', {}),
    knownUnits.length > 0 ? knownUnits : listarUnidadesMedida(true),
    readSheetRecords(file),
  ]);
  return { categories, rows: markKnownRows(productRows(records, categories, units), products), incluirDeNovo: false };
}

/** Creates the missing categories, then a product of each ready row. Nothing is taken back. */
export async function importSpreadsheetRows(sheet: ReadSpreadsheet): Promise<ResultadoImportacaoPlanilha> {
  const ready = readyRows(sheet);
  // ready keeps the marks that the user saw, while known holds the marks as of now. The two are
  // joined by line number below.
  const known = markKnownRows(sheet.rows, await loadAllProducts('', {}));
  const now = new Map(known.map((row) => [row.numeroLinha, row]));
  const categoryIds = new Map(sheet.categories.map(({ id, descricao }) => [normalizeCategoryKey(descricao), id]));
  for (const descricao of newCategoryNames(ready)) {
    // A category that can't be created is told by each of its rows.
    const created = await criarCategoria({ descricao, tipo: 'produto' }).catch(() => null);
    if (created) categoryIds.set(normalizeCategoryKey(descricao), created.id);
  }

  const erros: string[] = [];
  for (const row of ready) {
    try {
      const { erro, jaImportado } = now.get(row.numeroLinha) ?? row;
      if (erro) throw new Error(erro);
      // A row already marked at the reading passes here, because the user chose to include it
      // again. One that was unmarked then and is marked now would become a second product that
      // nobody asked for.
      if (jaImportado && !row.jaImportado) throw new Error('já importado enquanto a planilha era conferida');
      const categoryId = categoryIds.get(normalizeCategoryKey(row.categoriaNome));
      if (!categoryId) throw new Error(`não foi possível criar/encontrar a categoria "${row.categoriaNome}"`);
      await criarProduto(productOf(row, categoryId));
    } catch (error) {
      // The final dot goes because the line below adds its own.
      const reason = apiErrorMessage(error, 'erro desconhecido').replace(/\.$/, '');
      erros.push(`Linha ${row.numeroLinha} (${row.nome}): ${reason}.`);
    }
  }
  // Each ready row either creates a product or adds one error, so 10 ready rows with 3 errors are
  // 7 successes.
  return { sucessos: ready.length - erros.length, erros };
}

function productOf(row: LinhaImportacaoPlanilha, categoria_id: string): Partial<ProdutoPayload> {
  // A missing cost counts as 0, and the margin is then 0 instead of a division by zero. Cost 2.5
  // and price 5 give a margin of 100.
  const custo = row.custo ?? 0;
  const preco = row.preco ?? 0;
  return {
    nome: row.nome,
    categoria_id,
    codigo_barras: row.codigoBarras,
    custo,
    preco,
    margem: custo > 0 ? ((preco - custo) / custo) * 100 : 0,
    estoque: row.estoque,
    estoque_minimo: row.estoqueMinimo,
    tipo_venda: row.tipoVenda,
    unidade_medida_id: row.unidadeMedidaId,
  };
}
