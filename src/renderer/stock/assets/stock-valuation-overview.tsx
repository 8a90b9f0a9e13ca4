import { finiteNumber, formatNumberBR } from '../../data/numbers.ts';
import { repeat, SkeletonBlock } from '../../shell/ui/skeleton.tsx';
import { byCategory, bySupplier, DistributionPanel } from './distribution-panel.tsx';
import { PatrimonioKpiCard } from './patrimonio-kpi-card.tsx';
import { categoryShares, formatPatrimonioBrl, type PatrimonioOverview, supplierShares } from './patrimonio-record.ts';

const rows = {
  headline: 'grid gap-4 md:grid-cols-3',
  details: 'grid grid-cols-2 gap-4 lg:grid-cols-4',
  charts: 'grid gap-4 xl:grid-cols-2',
};

export function StockValuationOverview({ overview }: { overview: PatrimonioOverview }) {
  const { kpis } = overview;
  const cost = formatPatrimonioBrl(kpis.patrimonio_total);
  const profit = formatPatrimonioBrl(kpis.lucro_potencial);
  const valueClassName = 'text-xl xl:text-2xl';
  return (
    <>
      <div className={rows.headline}>
        <PatrimonioKpiCard
          accent
          label="Patrimônio em Estoque"
          value={cost}
          sub="Baseado no custo de aquisição"
          valueClassName={valueClassName}
        />
        <PatrimonioKpiCard
          label="Receita Potencial"
          value={formatPatrimonioBrl(kpis.simulacao_venda)}
          sub={`${cost} custo + ${profit} lucro`}
          valueClassName={valueClassName}
        />
        <PatrimonioKpiCard
          label="Lucro Estimado"
          value={profit}
          sub={`Margem média de ${finiteNumber(kpis.margem_media).toFixed(1)}%`}
          valueClassName={valueClassName}
        />
      </div>
      <div className={rows.details}>
        <PatrimonioKpiCard label="Média por Produto" value={formatPatrimonioBrl(kpis.media_por_produto)} />
        <PatrimonioKpiCard label="Média por Item" value={formatPatrimonioBrl(kpis.media_por_item)} />
        <PatrimonioKpiCard label="Produtos" value={formatNumberBR(kpis.total_produtos)} sub="cadastrados" />
        <PatrimonioKpiCard
          label="Itens em Estoque"
          value={formatNumberBR(kpis.total_itens)}
          sub={
            kpis.estoque_baixo > 0 ? `${formatNumberBR(kpis.estoque_baixo)} abaixo do mínimo` : 'todos acima do mínimo'
          }
        />
      </div>
      <div className={rows.charts}>
        <DistributionPanel by={byCategory} shares={categoryShares(overview)} />
        <DistributionPanel by={bySupplier} shares={supplierShares(overview)} />
      </div>
    </>
  );
}

export function PatrimonioSkeleton() {
  const blocks = (count: number, height: string) =>
    repeat(count, (place) => <SkeletonBlock key={place} className={`rounded-card ${height}`} />);
  return (
    <>
      <div className={rows.headline}>{blocks(3, 'h-24')}</div>
      <div className={rows.details}>{blocks(4, 'h-22')}</div>
      <div className={rows.charts}>{blocks(2, 'h-88')}</div>
    </>
  );
}
