/*
 * Works out what a company's stock is worth at cost and at sale price, and splits the cost by
 * category and by supplier. Sums are kept in centavos and divided by 100 on the way out. The total
 * and both splits go through `atCost` over the same products, so the parts add up to
 * `patrimonio_total`.
 */
import { roundCentavos, toCentavos } from '../../src/renderer/data/money.ts';
import type { Records } from '../frame/records.ts';
import { fornecedores } from '../products/records/cadastros.ts';
import { categorias } from '../products/records/categorias.ts';
import { type Produto, produtos } from '../products/records/produtos.ts';
import { roundAmount } from './stock-moves.ts';

/** What the stock above 0 is worth, in reais. The margin is in percent of the cost, like a product's. */
export function stockValuation(company: Records) {
  const all = company.list(produtos);
  // A stock below 0 would lower the worth, so the sums leave it out. The product count, the
  // average per product and the low stock still take in all products.
  const stocked = all.filter(({ estoque }) => estoque > 0);
  const cost = stocked.reduce((sum, produto) => sum + atCost(produto), 0);
  const revenue = stocked.reduce((sum, { preco, estoque }) => sum + toCentavos(preco * estoque), 0);
  const units = roundAmount(stocked.reduce((sum, { estoque }) => sum + estoque, 0));
  const averageOver = (count: number) => (count > 0 ? roundCentavos(cost / count) / 100 : 0);
  const categoryNames = new Map(company.list(categorias).map(({ id, descricao }) => [id, descricao]));
  const supplierNames = new Map(company.list(fornecedores).map(({ id, nome }) => [id, nome]));

  // With a cost of 8000 centavos and a revenue of 10000, the profit is 20 reais and the margin 25
  // percent.
  return {
    kpis: {
      patrimonio_total: cost / 100,
      simulacao_venda: revenue / 100,
      lucro_potencial: (revenue - cost) / 100,
      margem_media: cost > 0 ? ((revenue - cost) / cost) * 100 : 0,
      media_por_produto: averageOver(all.length),
      media_por_item: averageOver(units),
      estoque_baixo: all.filter(({ estoque, estoque_minimo }) => estoque <= estoque_minimo).length,
      total_produtos: all.length,
      total_itens: units,
    },
    categorias: costBy(stocked, ({ categoria_id }) => categoryNames.get(categoria_id ?? '') ?? 'Sem categoria'),
    fornecedores: costBy(
      stocked,
      ({ fornecedor_id }) => supplierNames.get(fornecedor_id ?? '') ?? 'Sem fornecedor',
    ).map(({ nome, valor }) => ({ fornecedor: nome, valor })),
  };
}

function atCost({ custo, estoque }: Produto): number {
  return toCentavos(custo * estoque);
}

/**
 * The name is the key, so two categories with the same name share one sum.
 */
function costBy(stocked: readonly Produto[], nameOf: (produto: Produto) => string) {
  const sums = new Map<string, number>();
  for (const produto of stocked) {
    const nome = nameOf(produto);
    sums.set(nome, (sums.get(nome) ?? 0) + atCost(produto));
  }
  return [...sums].map(([nome, centavos]) => ({ nome, valor: centavos / 100 }));
}
