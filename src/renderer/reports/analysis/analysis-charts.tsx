import { ChartPie } from 'lucide-react';
import { moneyTicks } from '../../shell/chart/chart-look.ts';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { ChartCard, MoneyBars, MoneyPie } from '../charts/lazy-charts.tsx';
import type { AnaliseOperacional } from '../dashboard-record.ts';
import type { IndicadoresPeriodo } from './period-figures.ts';

export function AnalysisCharts({ figures, analise }: { figures: IndicadoresPeriodo; analise: AnaliseOperacional }) {
  const { receitaTotal, despesasTotal } = figures;
  return (
    <section className="flex flex-col gap-3">
      <h3 className="text-base font-semibold">Visualização dos Dados</h3>
      <div className="grid gap-4 lg:grid-cols-2">
        <ChartCard
          title="Receitas vs Despesas"
          note="Compare quanto dinheiro entrou (verde) com quanto saiu (vermelho) no período"
        >
          <MoneyBars
            bars={[
              { nome: 'Dinheiro que Entrou', valor: receitaTotal, fill: 'var(--color-success)' },
              { nome: 'Dinheiro que Saiu', valor: despesasTotal, fill: 'var(--color-danger)' },
            ]}
            ticks={moneyTicks(0, Math.max(receitaTotal, despesasTotal))}
            tickText={(value) => (value >= 1000 ? `R$ ${(value / 1000).toFixed(0)}k` : `R$ ${value}`)}
          />
        </ChartCard>
        <ChartCard title="Como o Dinheiro Foi Gasto" note="Veja a proporção entre contas pagas e salários">
          <SpendingPie analise={analise} />
        </ChartCard>
      </div>
    </section>
  );
}

function SpendingPie({ analise: { contasPagas, salarios, vales } }: { analise: AnaliseOperacional }) {
  const slices = [
    { nome: 'Contas Pagas', valor: contasPagas?.totalDespesas ?? 0 },
    { nome: 'Salários', valor: salarios?.total ?? 0 },
    { nome: 'Vales Emitidos', valor: vales?.total ?? 0 },
  ]
    .filter(({ valor }) => valor > 0)
    .map((slice, place) => ({ ...slice, fill: `var(--color-${SLICE_COLOURS[place]})` }));
  if (slices.length === 0) return <EmptyState icon={<ChartPie />} title="Nenhuma despesa registrada no período" />;

  const total = slices.reduce((sum, { valor }) => sum + valor, 0);
  return (
    <div className="flex min-h-62 flex-wrap items-center justify-center gap-x-8 gap-y-4">
      <MoneyPie slices={slices} />
      <ul className="space-y-3">
        {slices.map(({ nome, valor, fill }) => (
          <li key={nome} className="flex gap-2.5">
            <span className="mt-1.5 size-2.5 shrink-0 rounded-full" style={{ background: fill }} />
            <span>
              <span className="block font-medium">{nome}</span>
              <span className="text-ink-muted">{Math.round((valor / total) * 100)}%</span>
            </span>
          </li>
        ))}
      </ul>
    </div>
  );
}

const SLICE_COLOURS = ['danger', 'warning', 'violet'];
