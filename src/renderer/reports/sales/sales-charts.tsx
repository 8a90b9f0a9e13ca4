import { formatCurrency } from '../../data/money.ts';
import { finiteNumber } from '../../data/numbers.ts';
import { thousandTicks } from '../../shell/chart/chart-look.ts';
import { ChartCard, MoneyBars, MoneyPie } from '../charts/lazy-charts.tsx';
import type { DashboardOverview } from '../dashboard-record.ts';
import { paymentColours } from './payment-methods.ts';
import { monthLabel, paymentShares } from './sales-figures.ts';

export function EvolutionChart({ months }: { months: DashboardOverview['evolutionMonthly'] }) {
  const bars = months.map(({ mes, total }) => ({
    nome: monthLabel(mes),
    valor: finiteNumber(total),
    fill: 'var(--color-accent)',
  }));
  return (
    <ChartCard title="Evolução de Vendas">
      <MoneyBars
        bars={bars}
        series="Vendas"
        ticks={thousandTicks(Math.max(0, ...bars.map(({ valor }) => valor)))}
        tickText={(value) => `R$${(value / 1000).toFixed(0)}k`}
      />
    </ChartCard>
  );
}

interface PaymentsChartProps {
  summary: DashboardOverview['paymentSummary'];
  labelOf: (code: string) => string;
}

export function PaymentsChart({ summary, labelOf }: PaymentsChartProps) {
  const colours = paymentColours(summary.map(({ paymentMethod }) => paymentMethod ?? ''));
  const shares = paymentShares(summary);
  const slices = summary.map(({ paymentMethod, total }, place) => ({
    nome: labelOf(paymentMethod),
    valor: finiteNumber(total),
    fill: String(colours[place]),
  }));
  return (
    <ChartCard title="Formas de Pagamento">
      <div className="flex flex-wrap items-center justify-center gap-x-6 gap-y-3">
        <MoneyPie slices={slices} />
        <ul className="flex-1 basis-56 divide-y divide-line">
          {slices.map(({ nome, valor, fill }, place) => (
            <li key={summary[place]?.paymentMethod} className="flex items-center gap-3 py-2">
              <span className="size-2.5 shrink-0 rounded-full" style={{ background: fill }} />
              <span className="min-w-0 flex-1">
                <span className="block truncate font-medium" title={nome}>
                  {nome}
                </span>
                <span className="text-xs text-ink-muted">{shares[place]}% do total</span>
              </span>
              <span className="money font-semibold" style={{ color: fill }}>
                {formatCurrency(valor)}
              </span>
            </li>
          ))}
        </ul>
      </div>
    </ChartCard>
  );
}
