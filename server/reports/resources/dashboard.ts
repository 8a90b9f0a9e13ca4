/*
 * Answers the dashboard's overview from two readings of sales: today's, and those of the period
 * asked for. Who may not see everyone's sales gets only their own share, and this is settled
 * before any figure is worked out, so totals, rankings and recent sales all follow the same
 * restriction. The helpers below then reduce the sales to amounts in reais.
 */
import { formatDateTimeBR } from '../../../src/renderer/data/dates.ts';
import { todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import { groupById } from '../../../src/renderer/data/group-by-id.ts';
import type { DashboardOverview, ResultadoItem } from '../../../src/renderer/reports/dashboard-record.ts';
import type { Resource } from '../../frame/resource.ts';
import { dayInBrazil, daysInBrazil } from '../../frame/sao-paulo-time.ts';
import type { ItemVenda, Venda } from '../../sales/records/vendas.ts';
import { shareOfSale } from '../../sales/share-of-sale.ts';
import { saleMethod, salePayments, soldLines } from '../../sales/sold-lines.ts';
import { salesBetween } from '../sales-reading.ts';
import { resultsOf, withProducts } from '../sold-results.ts';

export const dashboardResource: Resource = ({ routes, store }) => {
  routes.get('/dashboard/overview', ({ caller, company, query }): DashboardOverview => {
    caller.demandPermission('dashboard:overview');
    // Without the permission the requested seller is ignored. With it, `me` means the caller, and
    // an empty or missing id means the whole company.
    const asked = caller.may('relatorios:todos_responsaveis') ? query.responsavel_venda_id : 'me';
    const seller = asked === 'me' ? caller.account.id : asked || undefined;
    // With a seller, each sale is replaced by that person's share of it; a sale without one
    // becomes an empty list, which flatMap drops, so it isn't counted either.
    const soldWithin = (first?: string, last?: string) =>
      salesBetween(store, company, daysInBrazil(first, last)).flatMap((venda) =>
        seller ? (shareOfSale(venda, seller) ?? []) : venda,
      );
    const today = soldWithin(todaySaoPaulo(), todaySaoPaulo());
    // Read last, the period's sales are at hand for the calls that follow.
    const sales = soldWithin(query.startDate, query.endDate);
    const lines = sales.flatMap(soldLines);
    const goods = resultsOf(lines, 'produto');
    const services = resultsOf(lines, 'servico');
    // The set holds the line objects themselves, so the test below works by identity: soldLines
    // has to pass on the same `item` objects, not copies.
    const fees = new Set(sales.flatMap(deliveryFees));
    const ordered = lines.filter(({ item }) => !fees.has(item));
    // Only the ranking leaves the fees out; the revenue from goods still includes them. Without
    // fees the result would be the same, so it is reused.
    const orderedGoods = fees.size > 0 ? resultsOf(ordered, 'produto') : goods;
    // Sales come oldest first, so the last ten reversed are the newest ten, latest on top.
    return {
      dailySales: { total: reaisOf(today), count: today.length },
      salesPeriod: { total: reaisOf(sales), count: sales.length },
      topProductsPeriod: withProducts(company, mostSold(orderedGoods)).map(soldItem),
      topServicesPeriod: mostSold(services).map(soldItem),
      totalProdutosPeriod: revenueOf(goods),
      totalServicosPeriod: revenueOf(services),
      recentSales: sales.slice(-10).reverse().map(recentSale),
      evolutionMonthly: Array.from(groupById(sales, monthOf), ([mes, sold]) => ({ mes, total: reaisOf(sold) })),
      paymentSummary: paymentSummary(sales),
    };
  });
};

function reaisOf(sales: readonly Venda[]): number {
  return sales.reduce((sum, { total_centavos }) => sum + total_centavos, 0) / 100;
}

/**
 * Each revenue goes back to whole centavos before adding, so 0.1 and 0.2 give exactly 0.3.
 */
function revenueOf(results: readonly ResultadoItem[]): number {
  return results.reduce((sum, { receita }) => sum + Math.round(receita * 100), 0) / 100;
}

/** An order's fees stand among its goods, and would be what a delivery sells most. */
function deliveryFees({ delivery_pedido_id, itens }: Venda): ItemVenda[] {
  return delivery_pedido_id ? itens.filter(({ tipo }) => tipo === 'adicional') : [];
}

/**
 * Sorts a copy, because the same list also serves for the revenue.
 */
function mostSold(results: readonly ResultadoItem[]): ResultadoItem[] {
  return results.toSorted((a, b) => b.quantidade - a.quantidade).slice(0, 10);
}

function soldItem({ nome, quantidade, receita, unidade_medida_codigo, tipo_venda }: ResultadoItem) {
  return { nome, totalSold: quantidade, totalFaturado: receita, unidade_medida_codigo, tipo_venda };
}

/** Largest first. */
function paymentSummary(sales: readonly Venda[]): DashboardOverview['paymentSummary'] {
  // A sale paid in several ways adds to each of its methods.
  const totals = new Map<string, number>();
  for (const { metodo, valor_centavos } of sales.flatMap(salePayments)) {
    totals.set(metodo, (totals.get(metodo) ?? 0) + valor_centavos);
  }
  return Array.from(totals, ([paymentMethod, centavos]) => ({ paymentMethod, total: centavos / 100 })).sort(
    (a, b) => b.total - a.total,
  );
}

/**
 * Lines marked combo_item don't count as items of their own.
 */
function recentSale(venda: Venda) {
  return {
    id: venda.id,
    numeroVenda: venda.numero_venda,
    paymentMethod: saleMethod(venda),
    createdAt: formatDateTimeBR(venda.criado_em),
    total: venda.total_centavos / 100,
    itemCount: venda.itens.filter(({ combo_item }) => !combo_item).length,
  };
}

/**
 * The month follows the day in Brazil, and its leading zero goes: 2024-03-07 gives 3/2024.
 */
function monthOf({ criado_em }: Venda): string {
  const [year, month] = dayInBrazil(criado_em).split('-');
  return `${Number(month)}/${year}`;
}
