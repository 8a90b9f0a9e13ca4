/*
 * Adds up sold lines into results per product, service or customer. Sales first pass through
 * `soldLines`, which spreads each discount, then `ofKind` keeps products or services, and the rest
 * is grouped and summed. Sums stay in centavos and are divided by 100 once at the end, so
 * fractions don't pile up. Names and units from the records are added last.
 */
import { groupById } from '../../src/renderer/data/group-by-id.ts';
import type { ResultadoCliente, ResultadoItem } from '../../src/renderer/reports/dashboard-record.ts';
import { clientes } from '../customers/records/clientes.ts';
import type { Records } from '../frame/records.ts';
import { produtos } from '../products/records/produtos.ts';
import { unidadesMedida } from '../products/records/unidades-medida.ts';
import { isService, type Venda } from '../sales/records/vendas.ts';
import { type SoldLine, soldLines } from '../sales/sold-lines.ts';
import { roundAmount } from '../stock/stock-moves.ts';

export type SoldKind = 'produto' | 'servico';

/** What each product or service brought. Goods sold without being registered, and combos, are products too. */
export function soldResults(company: Records, sales: readonly Venda[], kind: SoldKind): ResultadoItem[] {
  // `soldLines` needs the whole sale, so the filter by kind comes afterwards. Filtering first
  // would load a discount shared with services onto the products alone.
  return withProducts(company, resultsOf(sales.flatMap(soldLines), kind));
}

export function resultsOf(lines: readonly SoldLine[], kind: SoldKind): ResultadoItem[] {
  // Lines without an id are grouped by description, so unregistered goods of the same name make
  // one row.
  const groups = groupById(ofKind(lines, kind), ({ item }) => idOf(item) ?? `nome ${item.descricao}`);
  return Array.from(groups.values(), (sold) => {
    // The last line gives the name, so lines should come in oldest first. A group exists because
    // of at least one line, which makes the cast hold.
    const latest = (sold.at(-1) as SoldLine).item;
    const receita = sum(sold, ({ receita_centavos }) => receita_centavos);
    const custo = sum(sold, ({ custo_centavos }) => custo_centavos);
    return {
      id: idOf(latest) ?? '',
      nome: latest.descricao,
      quantidade: roundAmount(sum(sold, ({ item }) => item.quantidade)),
      receita: receita / 100,
      custo: custo / 100,
      lucro: (receita - custo) / 100,
      margem: receita > 0 ? ((receita - custo) / receita) * 100 : 0,
    };
  });
}

/** Products under the name that they have now, and with their units. */
export function withProducts(company: Records, results: readonly ResultadoItem[]): ResultadoItem[] {
  const ids = results.map(({ id }) => id);
  const products = new Map(company.list(produtos, { where: { id: ids } }).map((produto) => [produto.id, produto]));
  return results.map((result) => {
    const produto = products.get(result.id);
    // Combos and unregistered goods have no product record and keep the name from their line.
    if (!produto) return result;
    const { nome, tipo_venda, unidade_medida_id } = produto;
    const unidade_medida_codigo = unidadesMedida.find(({ id }) => id === unidade_medida_id)?.codigo ?? 'un';
    // The present name must come after the spread to replace the one from the line.
    return { ...result, nome, tipo_venda, unidade_medida_codigo };
  });
}

/** What registered customers bought, and in how many purchases. */
export function customerResults(company: Records, sales: readonly Venda[], kind: SoldKind): ResultadoCliente[] {
  // Sales without a customer drop out here and appear in no row.
  const groups = groupById(
    sales.filter(({ cliente_id }) => cliente_id),
    ({ cliente_id }) => cliente_id,
  );
  const names = new Map(
    company.list(clientes, { where: { id: [...groups.keys()] } }).map(({ id, nome }) => [id, nome]),
  );
  return [...groups].flatMap(([id, bought]) => {
    // A purchase counts if at least one of its lines is of this kind, so a sale of services alone
    // adds nothing to `compras` for products.
    const purchases = bought.map((sale) => ofKind(soldLines(sale), kind)).filter((lines) => lines.length > 0);
    const lines = purchases.flat();
    // A customer who bought nothing of this kind gets no row.
    if (lines.length === 0) return [];
    return {
      id,
      nome: names.get(id) ?? 'Cliente excluído',
      compras: purchases.length,
      quantidade: roundAmount(sum(lines, ({ item }) => item.quantidade)),
      total: sum(lines, ({ receita_centavos }) => receita_centavos) / 100,
    };
  });
}

function ofKind(lines: readonly SoldLine[], kind: SoldKind): SoldLine[] {
  return lines.filter(({ item }) => (isService(item) ? 'servico' : 'produto') === kind);
}

function idOf({ servico_id, produto_combo_id, produto_id }: SoldLine['item']): string | null {
  // The first id that is filled in wins, and null comes back for goods without a registration.
  return servico_id || produto_combo_id || produto_id;
}

function sum<Row>(rows: readonly Row[], amountOf: (row: Row) => number): number {
  return rows.reduce((total, row) => total + amountOf(row), 0);
}
