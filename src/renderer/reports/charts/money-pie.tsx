/*
 * Draws a ring of coloured slices, one per entry, with name and amount in the tip.
 */
import { Pie, PieChart, Tooltip } from 'recharts';
import { formatCurrency } from '../../data/money.ts';
import { chartTip } from '../../shell/chart/chart-look.ts';

/** Its names stand in a list beside it, where none can cover another. */
export function MoneyPie({ slices }: { slices: readonly { nome: string; valor: number; fill: string }[] }) {
  // From 90 down to -270 degrees is one full turn, clockwise from the top. An outer radius of 86
  // makes 172 across, which fits the 180 square.
  return (
    <PieChart responsive style={{ width: 180, height: 180 }}>
      <Pie
        data={[...slices]}
        dataKey="valor"
        nameKey="nome"
        innerRadius={48}
        outerRadius={86}
        startAngle={90}
        endAngle={-270}
        isAnimationActive={false}
      />
      <Tooltip {...chartTip} formatter={(valor, nome) => [formatCurrency(Number(valor)), nome]} />
    </PieChart>
  );
}
