/*
 * Sums up a period in three cards: revenue, expenses and the result. SummaryCards turns the
 * figures into lists of label and text, and SummaryCard draws one such list without knowing what
 * the amounts mean. The totals come ready in `figures`, and most of the expense breakdown is read
 * from `analise`. Each card keeps its own open state for the explanation behind its question
 * button.
 */
import { CircleQuestionMark, Scale, TrendingDown, TrendingUp } from 'lucide-react';
import { type ReactNode, useState } from 'react';
import { formatCurrency } from '../../data/money.ts';
import { classes } from '../../shell/ui/classes.ts';
import type { DayRange } from '../../shell/ui/fields/period-fields.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { inkTone, softTone } from '../../shell/ui/tone.ts';
import type { AnaliseOperacional } from '../dashboard-record.ts';
import { dayText } from '../report-bar.tsx';
import { daysText, percentText, salesText } from './analysis-texts.ts';
import { ExpensesExplanation, ResultExplanation, RevenueExplanation } from './explanations.tsx';
import type { IndicadoresPeriodo } from './period-figures.ts';

interface SummaryCardsProps {
  /**
   * Source of the totals, averages and margins; nothing is added up here.
   */
  figures: IndicadoresPeriodo;
  /**
   * Read only for the parts of the expenses. Each part may be missing, hence the optional chaining
   * below, which hands undefined to formatCurrency in that case.
   */
  analise: AnaliseOperacional;
  period: DayRange;
}

/**
 * The label also serves as the React key, so it must be unique within one card. A true third
 * element keeps the value in plain ink on a card that colours its lines.
 */
type Line = [label: string, value: string, isNeutral?: boolean];

/** What came in, what went out and what is left, each with a button that explains it. */
export function SummaryCards({ figures, analise, period }: SummaryCardsProps) {
  const { receitaTotal, despesasTotal, lucroLiquido, totalVendas } = figures;
  // Decides both the tone and the sentence of the last card. Zero falls on the profit side.
  const isProfit = lucroLiquido >= 0;
  // An empty list spreads to nothing, so the revenue card leaves this line out when there are no
  // sales. The result card has its own line for sales, which stays even at zero.
  const sales: Line[] = totalVendas > 0 ? [['Vendas:', salesText(totalVendas)]] : [];
  const revenueLines: Line[] = [
    ['Receita bruta:', formatCurrency(receitaTotal)],
    ['Líquido:', formatCurrency(figures.receitaLiquida)],
    ...sales,
    ['Ticket médio:', formatCurrency(figures.ticketMedio)],
    ['Média líquida por dia:', formatCurrency(figures.receitaLiquidaPorDia)],
    ['Margem de vendas:', percentText(figures.margemVendas, 2)],
  ];
  // Left out of the expenses unless some were issued, in the same way as the sales line above.
  const advances: Line[] = figures.totalVales > 0 ? [['Vales emitidos:', formatCurrency(figures.totalVales)]] : [];
  const expenseLines: Line[] = [
    ['Custo dos produtos:', formatCurrency(figures.custoProdutosVendidos)],
    ['Contas pagas:', formatCurrency(analise.contasPagas?.totalDespesas)],
    ['Salários:', formatCurrency(analise.salarios?.total)],
    ['Taxas de cartão:', formatCurrency(analise.taxasCartao?.totalTaxas)],
    ['Comissões:', formatCurrency(analise.comissoes?.total)],
    ...advances,
    ['Média das despesas:', percentText(figures.parteDespesas, 2)],
  ];
  // The number of days is neither a gain nor a loss, so it is marked neutral and stays plain among
  // coloured amounts.
  const resultLines: Line[] = [
    ['Lucro Líquido:', formatCurrency(lucroLiquido)],
    ['Período:', daysText(figures.diasPeriodo), true],
    ['Média líquida por dia:', formatCurrency(figures.lucroLiquidoPorDia)],
    ['Média líquida por venda:', formatCurrency(figures.lucroLiquidoPorVenda)],
    ['Vendas:', salesText(totalVendas)],
    ['Margem de lucro:', percentText(figures.margemLucro, 2)],
  ];
  // The first two cards get their lines only when their total is above zero; at 0 they show just
  // the amount and the answer. The result card always gets its lines. On narrow screens the end
  // date moves to a line of its own and "até" replaces the dash.
  return (
    <section className="flex flex-col gap-3">
      <div className="flex flex-wrap items-baseline justify-between gap-x-4">
        <h3 className="text-base font-semibold">Resumo do Período</h3>
        <p className="text-right text-xs text-ink-muted">
          {dayText(period.startDate)}
          <span className="max-sm:hidden"> - </span>
          <span className="max-sm:block">
            <span className="sm:hidden">até </span>
            {dayText(period.endDate)}
          </span>
        </p>
      </div>
      <div className="grid gap-4 lg:grid-cols-3">
        <SummaryCard
          title="Receita Bruta"
          icon={<TrendingUp />}
          tone="success"
          value={receitaTotal}
          question="O que é isso?"
          answer="Total de todas as vendas realizadas no período."
          lines={receitaTotal > 0 ? revenueLines : []}
          explanation={(onClose) => <RevenueExplanation figures={figures} onClose={onClose} />}
        />
        <SummaryCard
          title="Despesas Totais"
          icon={<TrendingDown />}
          tone="danger"
          value={despesasTotal}
          question="O que é isso?"
          answer="Todas as despesas: custo dos produtos, contas, salários, taxas e comissões."
          lines={despesasTotal > 0 ? expenseLines : []}
          explanation={(onClose) => <ExpensesExplanation figures={figures} onClose={onClose} />}
        />
        <SummaryCard
          title="Resultado Final"
          icon={<Scale />}
          tone={isProfit ? 'success' : 'warning'}
          value={lucroLiquido}
          question="O que significa?"
          answer={
            isProfit
              ? 'Entrou mais dinheiro do que saiu. Você ganhou dinheiro.'
              : 'Saiu mais dinheiro do que entrou. Você perdeu dinheiro.'
          }
          lines={resultLines}
          coloursLines
          explanation={(onClose) => <ResultExplanation figures={figures} onClose={onClose} />}
        />
      </div>
    </section>
  );
}

interface SummaryCardProps {
  title: string;
  icon: ReactNode;
  /**
   * Looks up both softTone, for backgrounds, and inkTone, for text, so a new tone needs an entry
   * in each.
   */
  tone: 'success' | 'danger' | 'warning';
  value: number;
  question: string;
  answer: string;
  /**
   * An empty list removes the whole list element, so no empty block is left under the answer.
   */
  lines: Line[];
  /**
   * Colours the answer's box as well as the values. With a loss, for example, both take the
   * warning tone, except for the line of the period.
   */
  coloursLines?: boolean;
  /**
   * A function and not a ready node: the card calls it only while the explanation is open and
   * gives it the callback that closes it.
   */
  explanation: (onClose: () => void) => ReactNode;
}

function SummaryCard({
  title,
  icon,
  tone,
  value,
  question,
  answer,
  lines,
  coloursLines,
  explanation,
}: SummaryCardProps) {
  // Closing unmounts the explanation, so state held inside it does not survive to the next
  // opening.
  const [isExplained, setExplained] = useState(false);
  return (
    <section aria-label={title} className="flex min-w-0 flex-col overflow-hidden rounded-card bg-surface shadow-card">
      <h4 className={classes('flex items-center gap-2 px-4 py-2.5 font-semibold [&>svg]:size-4', softTone[tone])}>
        {icon}
        {title}
      </h4>
      <div className="flex flex-col gap-3 p-4">
        <div className="flex items-center justify-between gap-2">
          <p className={classes('money text-2xl font-semibold', inkTone[tone])}>{formatCurrency(value)}</p>
          <IconButton
            label={`Como é calculado: ${title}`}
            className={classes('rounded-full', inkTone[tone])}
            onClick={() => setExplained(true)}
          >
            <CircleQuestionMark />
          </IconButton>
        </div>
        <p className={classes('rounded-control px-3 py-2 text-xs', coloursLines ? softTone[tone] : 'bg-canvas')}>
          <b className="block font-semibold">{question}</b>
          {answer}
        </p>
        {lines.length > 0 && (
          <dl className="divide-y divide-line">
            {lines.map(([label, text, isNeutral]) => (
              <div key={label} className="flex justify-between gap-3 py-1.5">
                <dt className="text-ink-muted">{label}</dt>
                <dd className={classes('money font-semibold', coloursLines && !isNeutral && inkTone[tone])}>{text}</dd>
              </div>
            ))}
          </dl>
        )}
      </div>
      {isExplained && explanation(() => setExplained(false))}
    </section>
  );
}
