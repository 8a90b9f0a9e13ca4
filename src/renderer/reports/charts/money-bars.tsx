/*
 * Draws one bar per entry on a money axis whose ticks and labels the caller chooses. Recharts
 * takes the colour of a bar from the `fill` of its entry, which is why the Bar sets none.
 */
import { Bar, BarChart, CartesianGrid, Tooltip, XAxis, YAxis } from 'recharts';
import { formatCurrency } from '../../data/money.ts';
import { chartAxis, chartGrid, chartTip } from '../../shell/chart/chart-look.ts';

interface MoneyBarsProps {
  bars: readonly { nome: string; valor: number; fill: string }[];
  /** What the tip calls an amount; without it the bar's own name stands there. */
  series?: string;
  /**
   * Must not be empty: the smallest and the largest tick give the domain of the axis.
   */
  ticks: number[];
  tickText: (value: number) => string;
}

/** Upright bars, each with its name below it. */
export function MoneyBars({ bars, series, ticks, tickText }: MoneyBarsProps) {
  // When the names do not all fit, the axis drops some at even distances, starting from the first.
  // The tip still names each bar if no series is given.
  return (
    <BarChart
      responsive
      data={[...bars]}
      margin={{ top: 8, right: 8 }}
      style={{ width: '100%', height: '100%', minHeight: 250, maxHeight: 360 }}
    >
      <CartesianGrid {...chartGrid} vertical={false} />
      <XAxis {...chartAxis} dataKey="nome" interval="equidistantPreserveStart" />
      <YAxis
        {...chartAxis}
        width={64}
        ticks={ticks}
        domain={[Math.min(...ticks), Math.max(...ticks)]}
        tickFormatter={tickText}
      />
      <Tooltip
        {...chartTip}
        formatter={(valor, _, { payload }) => [formatCurrency(Number(valor)), series ?? payload.nome]}
      />
      <Bar dataKey="valor" radius={[6, 6, 0, 0]} maxBarSize={72} isAnimationActive={false} />
    </BarChart>
  );
}
