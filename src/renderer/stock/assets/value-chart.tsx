import { Bar, BarChart, CartesianGrid, Tooltip, XAxis, YAxis } from 'recharts';
import { chartAxis, chartGrid, chartTip, thousandTicks } from '../../shell/chart/chart-look.ts';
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
  const values = { ...chartAxis, type: 'number', ticks, domain, tickFormatter: formatPatrimonioAxisK } as const;
  const names = { ...chartAxis, type: 'category', dataKey: 'nome', interval: 0, tickFormatter: shortName } as const;
  return (
    <BarChart
      responsive
      data={bars}
      layout={upright ? 'horizontal' : 'vertical'}
      margin={{ top: upright ? 8 : 0, right: 24 }}
      style={{ width: '100%', height }}
    >
      <CartesianGrid {...chartGrid} horizontal={upright} vertical={!upright} />
      {upright ? <XAxis {...names} angle={-35} textAnchor="end" height={84} /> : <XAxis {...values} height={40} />}
      {upright ? <YAxis {...values} width={76} /> : <YAxis {...names} width={140} />}
      <Tooltip {...chartTip} formatter={(valor) => formatPatrimonioBrl(Number(valor))} />
      <Bar dataKey="valor" name="Valor" radius={4} maxBarSize={upright ? 36 : 20} isAnimationActive={false} />
    </BarChart>
  );
}

/** The tip shows the whole name. */
function shortName(nome: string): string {
  return nome.length > 18 ? `${nome.slice(0, 17)}…` : nome;
}
