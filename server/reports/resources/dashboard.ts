import { formatDateTimeBR } from '../../../src/renderer/data/dates.ts';
import { saoPauloDay, todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import { groupById } from '../../../src/renderer/data/group-by-id.ts';
import type { DashboardOverview } from '../../../src/renderer/reports/dashboard-record.ts';
import type { Records } from '../../frame/records.ts';
import type { Resource } from '../../frame/resource.ts';
import { daysInBrazil } from '../../frame/sao-paulo-time.ts';
import { produtos } from '../../products/records/produtos.ts';
import { unidadesMedida } from '../../products/records/unidades-medida.ts';
import { type ItemVenda, type Venda, vendas } from '../../sales/records/vendas.ts';

export const dashboardResource: Resource = ({ routes }) => {
  routes.get('/dashboard/overview', ({ caller, company, query }): DashboardOverview => {
    const seller = query.responsavel_venda_id === 'me' ? caller.account.id : query.responsavel_venda_id || undefined;
    const soldWithin = (first?: string, last?: string) =>
      company.list(vendas, {
        where: { responsavel_venda_id: seller, status: 'concluida', criado_em: daysInBrazil(first, last) },
      });
    const today = soldWithin(todaySaoPaulo(), todaySaoPaulo());
    const sales = soldWithin(query.startDate, query.endDate);
    const items = sales.flatMap(({ itens }) => itens).filter(({ combo_item }) => !combo_item);
    const services = items.filter(({ servico_id }) => servico_id);
    const goods = items.filter(({ servico_id }) => !servico_id);
    return {
      dailySales: { total: reaisOf(today), count: today.length },
      salesPeriod: { total: reaisOf(sales), count: sales.length },
      topProductsPeriod: mostSold(goods).map(([item, sold]) => ({ ...sold, ...unitOf(company, item) })),
      topServicesPeriod: mostSold(services).map(([, sold]) => sold),
      totalProdutosPeriod: reaisOf(goods),
      totalServicosPeriod: reaisOf(services),
      recentSales: sales.slice(-10).reverse().map(recentSale),
      evolutionMonthly: totalsBy(sales, monthOf).map(([mes, total]) => ({ mes, total })),
      paymentSummary: totalsBy(sales, methodOf).map(([paymentMethod, total]) => ({ paymentMethod, total })),
    };
  });
};

function reaisOf(rows: readonly { total_centavos: number }[]): number {
  return rows.reduce((sum, { total_centavos }) => sum + total_centavos, 0) / 100;
}

function totalsBy(sales: readonly Venda[], keyOf: (venda: Venda) => string): [string, number][] {
  return [...groupById(sales, keyOf)].map(([key, group]) => [key, reaisOf(group)]);
}

function mostSold(items: readonly ItemVenda[]) {
  return [...groupById(items, ({ descricao }) => descricao)]
    .map(([nome, group]) => {
      const totalSold = group.reduce((sum, { quantidade }) => sum + quantidade, 0);
      return [group[0], { nome, totalSold, totalFaturado: reaisOf(group) }] as const;
    })
    .sort(([, a], [, b]) => b.totalSold - a.totalSold)
    .slice(0, 10);
}

function unitOf(company: Records, item: ItemVenda | undefined) {
  const produto = item?.produto_id ? company.find(produtos, item.produto_id) : undefined;
  const unit = unidadesMedida.find(({ id }) => id === produto?.unidade_medida_id);
  return { unidade_medida_codigo: unit?.codigo ?? 'un', tipo_venda: produto?.tipo_venda ?? 'unitario' };
}

function recentSale(venda: Venda) {
  return {
    id: venda.id,
    numeroVenda: venda.numero_venda,
    paymentMethod: methodOf(venda),
    createdAt: formatDateTimeBR(venda.criado_em),
    total: venda.total_centavos / 100,
    itemCount: venda.itens.filter(({ combo_item }) => !combo_item).length,
  };
}

function monthOf({ criado_em }: Venda): string {
  const [year, month] = saoPauloDay(criado_em).split('-');
  return `${Number(month)}/${year}`;
}

function methodOf({ pagamentos }: Venda): string {
  return pagamentos.length > 1 ? 'pagamento_misto' : (pagamentos[0]?.metodo ?? '');
}
