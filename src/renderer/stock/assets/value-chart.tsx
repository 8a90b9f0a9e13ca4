import { Bar, BarChart, CartesianGrid, Tooltip, XAxis, YAxis } from 'recharts';
import { formatPatrimonioAxisK, formatPatrimonioBrl, type StockShare } from './patrimonio-record.ts';

interface ValueChartProps {
  /** Largest first. */
  shares: readonly StockShare[];
  /** Taken by rank, and from the first again. */
  colours: readonly string[];
  /** Columns in place of lying bars. */
  upright?: boolean;
  height: number;
}

export function ValueChart({ shares, colours, upright = false, height }: ValueChartProps) {
  const bars = shares.map((share, rank) => ({ ...share, fill: colours[rank % colours.length] }));
  const ticks = thousandTicks(shares[0]?.valor ?? 0);
  const domain = [0, Math.max(...ticks)];
  const values = { ...axis, type: 'number', ticks, domain, tickFormatter: formatPatrimonioAxisK } as const;
  const names = { ...axis, type: 'category', dataKey: 'nome', interval: 0, tickFormatter: shortName } as const;
  return (
    <BarChart
      responsive
      data={bars}
      layout={upright ? 'horizontal' : 'vertical'}
      margin={{ top: upright ? 8 : 0, right: 24 }}
      style={{ width: '100%', height }}
    >
      <CartesianGrid strokeDasharray="3 3" stroke="var(--color-line)" horizontal={upright} vertical={!upright} />
      {upright ? <XAxis {...names} angle={-35} textAnchor="end" height={84} /> : <XAxis {...values} height={40} />}
      {upright ? <YAxis {...values} width={76} /> : <YAxis {...names} width={140} />}
      <Tooltip
        cursor={{ fill: 'var(--color-canvas)' }}
        wrapperClassName="rounded-control shadow-menu"
        isAnimationActive={false}
        formatter={(valor) => formatPatrimonioBrl(Number(valor))}
      />
      <Bar dataKey="valor" name="Valor" radius={4} maxBarSize={upright ? 36 : 20} isAnimationActive={false} />
    </BarChart>
  );
}

const axis = { axisLine: false, tickLine: false, tick: { fontSize: 12, fill: 'var(--color-ink-muted)' } };

/** The axis is lettered in whole thousands: any other tick would be named wrongly. */
function thousandTicks(largest: number): number[] {
  const fifth = Math.max(1000, largest / 5);
  const magnitude = 10 ** Math.floor(Math.log10(fifth));
  const step = Math.ceil(fifth / magnitude) * magnitude;
  return Array.from({ length: Math.max(1, Math.ceil(largest / step)) + 1 }, (_, place) => place * step);
}

/** The tip shows the whole name. */
function shortName(nome: string): string {
  return nome.length > 18 ? `${nome.slice(0, 17)}…` : nome;
}
