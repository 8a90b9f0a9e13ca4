/*
 * Draws three lines over the days of a period: bruto, despesas and liquido. The amounts of all
 * three set one common money axis, and the number of days and the screen width decide how many
 * dates are written below. Pointing at a day opens a tip that breaks its expenses down.
 */
import { CartesianGrid, Line, LineChart, Tooltip, XAxis, YAxis } from 'recharts';
import { formatCurrency } from '../../data/money.ts';
import { chartAxis, chartGrid, chartTip, moneyTicks } from '../../shell/chart/chart-look.ts';
import { classes } from '../../shell/ui/classes.ts';
import { useMobileViewport } from '../../shell/use-mobile-viewport.ts';
import type { ResumoDia } from '../dashboard-record.ts';

/** Takings, expenses and what is left, day by day. */
export function DayLines({ days }: { days: readonly ResumoDia[] }) {
  // All three series go into one list, so the axis also reaches below zero when a day's liquido is
  // negative.
  const amounts = days.flatMap(({ bruto, despesas, liquido }) => [bruto, despesas, liquido]);
  const ticks = moneyTicks(Math.min(...amounts), Math.max(...amounts));
  const isCrowded = days.length > 15;
  // A phone has room for half as many names.
  const labelled = useMobileViewport() ? 7 : 15;
  // Recharts takes this as the number of names to skip between two shown. Thirty days on a wide
  // screen give 30 / 15 = 2, so every third day is named; on a phone 30 / 7 gives 4, so every
  // fifth. Eighteen days on a wide screen give 0: all are named, but tilted.
  const step = days.length > 20 || labelled < 15 ? Math.floor(days.length / labelled) : 0;
  return (
    <LineChart responsive data={[...days]} margin={{ top: 8, right: 12 }} style={{ width: '100%', height: 300 }}>
      <CartesianGrid {...chartGrid} vertical={false} />
      <XAxis
        {...chartAxis}
        dataKey="data"
        interval={step}
        height={isCrowded ? 44 : 20}
        {...(isCrowded && { angle: -40, textAnchor: 'end' })}
      />
      <YAxis
        {...chartAxis}
        width={56}
        ticks={ticks}
        domain={[Math.min(...ticks), Math.max(...ticks)]}
        tickFormatter={(value: number) => (Math.abs(value) >= 1000 ? `R$${(value / 1000).toFixed(0)}k` : `R$${value}`)}
      />
      <Tooltip {...chartTip} cursor={{ stroke: 'var(--color-line-strong)' }} content={DayTip} />
      {lines.map(({ dataKey, colour }) => (
        <Line
          key={dataKey}
          type="monotone"
          dataKey={dataKey}
          stroke={`var(--color-${colour})`}
          strokeWidth={2}
          dot={false}
          activeDot={{ r: 4 }}
          isAnimationActive={false}
        />
      ))}
    </LineChart>
  );
}

/**
 * Each dataKey must be a field of ResumoDia, and each colour completes the name of a CSS variable.
 */
const lines = [
  { dataKey: 'bruto', colour: 'accent' },
  { dataKey: 'despesas', colour: 'danger' },
  { dataKey: 'liquido', colour: 'success' },
];

function DayTip({ active, payload }: { active?: boolean; payload?: readonly { payload?: ResumoDia }[] }) {
  // Recharts sends one entry per line, all holding the same day, so the first is enough.
  const day = payload?.[0]?.payload;
  if (!active || !day) return null;
  // Vales appear only above zero. The cast keeps the pair a tuple, which TypeScript would
  // otherwise widen to a plain array.
  const rows: [label: string, amount: number, className?: string][] = [
    ['Bruto', day.bruto],
    ['Custo produtos', day.cogs],
    ['Contas / Salários', day.contas],
    ['Taxas', day.taxas],
    ['Comissões', day.comissoes],
    ...(day.vales > 0 ? [['Vales', day.vales] as [string, number]] : []),
    ['Total despesas', day.despesas, 'text-danger-ink'],
    ['Líquido', day.liquido, day.liquido >= 0 ? 'text-success-ink' : 'text-warning-ink'],
  ];
  return (
    <div className="rounded-control bg-surface px-3 py-2 text-xs">
      <p className="mb-1 font-semibold">{day.data}</p>
      {rows.map(([label, amount, className]) => (
        <p key={label} className="flex justify-between gap-4">
          <span className="text-ink-muted">{label}</span>
          <span className={classes('money font-medium', className)}>{formatCurrency(amount)}</span>
        </p>
      ))}
    </div>
  );
}
