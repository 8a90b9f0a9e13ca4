import { groupById } from '../../src/renderer/data/group-by-id.ts';
import type { ResultadoCliente, ResultadoItem } from '../../src/renderer/reports/dashboard-record.ts';
import { clientes } from '../customers/records/clientes.ts';
import type { Records } from '../frame/records.ts';
import { produtos } from '../products/records/produtos.ts';
import { unidadesMedida } from '../products/records/unidades-medida.ts';
import type { Venda } from '../sales/records/vendas.ts';
import { roundAmount } from '../stock/stock-moves.ts';
import { type SoldLine, soldLines } from './sold-lines.ts';

export type SoldKind = 'produto' | 'servico';

/** What each product or service brought. Goods sold without being registered, and combos, are products too. */
export function soldResults(company: Records, sales: readonly Venda[], kind: SoldKind): ResultadoItem[] {
  const groups = groupById(linesOf(sales, kind), ({ item }) => idOf(item) ?? `nome ${item.descricao}`);
  const products = productsById(company, kind === 'produto' ? [...groups.keys()] : []);
  return Array.from(groups.values(), (lines) => {
    const latest = lines.at(-1) as SoldLine;
    const id = idOf(latest.item) ?? '';
    const receita = sum(lines, ({ receita_centavos }) => receita_centavos);
    const custo = sum(lines, ({ custo_centavos }) => custo_centavos);
    const produto = products.get(id);
    return {
      id,
      nome: produto?.nome ?? latest.item.descricao,
      quantidade: roundAmount(sum(lines, ({ item }) => item.quantidade)),
      receita: receita / 100,
      custo: custo / 100,
      lucro: (receita - custo) / 100,
      margem: receita > 0 ? ((receita - custo) / receita) * 100 : 0,
      ...(produto && {
        unidade_medida_codigo: unidadesMedida.find((unit) => unit.id === produto.unidade_medida_id)?.codigo ?? 'un',
        tipo_venda: produto.tipo_venda,
      }),
    };
  });
}

/** What registered customers bought, and in how many purchases. */
export function customerResults(company: Records, sales: readonly Venda[], kind: SoldKind): ResultadoCliente[] {
  const groups = groupById(
    sales.filter(({ cliente_id }) => cliente_id),
    ({ cliente_id }) => cliente_id,
  );
  const names = new Map(
    company.list(clientes, { where: { id: [...groups.keys()] } }).map(({ id, nome }) => [id, nome]),
  );
  return [...groups].flatMap(([id, bought]) => {
    const purchases = bought.map((sale) => linesOf([sale], kind)).filter((lines) => lines.length > 0);
    const lines = purchases.flat();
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

function linesOf(sales: readonly Venda[], kind: SoldKind): SoldLine[] {
  return sales.flatMap(soldLines).filter(({ item }) => (item.servico_id ? 'servico' : 'produto') === kind);
}

function idOf({ servico_id, produto_combo_id, produto_id }: SoldLine['item']): string | null {
  return servico_id || produto_combo_id || produto_id;
}

function productsById(company: Records, ids: readonly string[]) {
  return new Map(company.list(produtos, { where: { id: ids } }).map((produto) => [produto.id, produto]));
}

function sum<Row>(rows: readonly Row[], amountOf: (row: Row) => number): number {
  return rows.reduce((total, row) => total + amountOf(row), 0);
}
