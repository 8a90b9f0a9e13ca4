/*
 * Closes the analysis with a few tiles and one sentence on whether the period made or lost money.
 * The sign of the net profit picks the wording and the tone, which colours the sentence and the
 * tiles after the first.
 */
import { formatCurrency } from '../../data/money.ts';
import { Card } from '../../shell/ui/card.tsx';
import { classes } from '../../shell/ui/classes.ts';
import type { DayRange } from '../../shell/ui/fields/period-fields.tsx';
import { inkTone, softTone } from '../../shell/ui/tone.ts';
import { dayText } from '../report-bar.tsx';
import { daysText, percentText } from './analysis-texts.ts';
import type { IndicadoresPeriodo } from './period-figures.ts';

/** The period in one sentence. */
export function PeriodBalance({ figures, period }: { figures: IndicadoresPeriodo; period: DayRange }) {
  const { lucroLiquido, lucroLiquidoPorDia, margemLucro, diasPeriodo } = figures;
  // Exactly 0 counts as a profit, the same limit that ResultExplanation uses.
  const isProfit = lucroLiquido >= 0;
  const tone = isProfit ? 'success' : 'warning';
  // The sentence already says gained or lost, so the sign is dropped: -12.50 reads as a loss of
  // 12.50. The tile keeps the sign.
  const average = formatCurrency(Math.abs(lucroLiquidoPorDia));
  // The title is the React key, and a tile without a note omits that line.
  const tiles: [title: string, text: string, note?: string][] = [
    ['Período', `${shortDay(period.startDate)} – ${shortDay(period.endDate)}`, daysText(diasPeriodo)],
    ['Situação', isProfit ? 'Lucrativa' : 'Atenção', `${percentText(margemLucro, 1)} de margem`],
    ['Saldo final', formatCurrency(lucroLiquido)],
    ['Média / dia', formatCurrency(lucroLiquidoPorDia)],
  ];
  return (
    <Card aria-label="Balanço do Período" className="p-4">
      <h3 className="text-base font-semibold">Balanço do Período</h3>
      <dl className="mt-3 grid grid-cols-2 gap-3 lg:grid-cols-4">
        {tiles.map(([title, text, note], place) => (
          <div key={title} className="min-w-0 rounded-control bg-canvas px-3 py-2.5">
            <dt className="text-xs text-ink-muted">{title}</dt>
            <dd className={classes('font-semibold sm:text-base', place > 0 && inkTone[tone])}>{text}</dd>
            {note && <dd className="text-xs text-ink-muted">{note}</dd>}
          </div>
        ))}
      </dl>
      <p className={classes('mt-3 rounded-control px-3 py-2.5 font-medium', softTone[tone])}>
        {isProfit
          ? `O período fechou no positivo. Em média, a operação gerou ${average} por dia.`
          : `O período fechou no negativo. Em média, a operação perdeu ${average} por dia.`}
      </p>
    </Card>
  );
}

/** 10/03/26 */
function shortDay(day: string): string {
  // Removes the two digits that stand right before the last two: in 10/03/2026 that is the 20,
  // leaving 10/03/26.
  return dayText(day).replace(/\d\d(?=\d\d$)/, '');
}
