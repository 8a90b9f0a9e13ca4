/*
 * Loads the operational analysis of the chosen period and lays out the whole tab. The period feeds
 * the query and is handed to the sections, so changing the date fields moves them all together.
 * The summary, expense cards, charts and closing balance draw on the loaded analysis, while the
 * product, service, customer and daily sections receive only the period. Until there is an answer
 * the tab shows a skeleton, or an error with a retry.
 */
import { useQuery } from '@tanstack/react-query';
import { isAxiosError } from 'axios';
import { useMemo } from 'react';
import { apiErrorDetail, refusalMessage } from '../../data/api-error.ts';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { type DayRange, PeriodFields } from '../../shell/ui/fields/period-fields.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { repeat, SkeletonCard } from '../../shell/ui/skeleton.tsx';
import { useShownPeriod } from '../../shell/use-shown-period.ts';
import { analiseOperacionalQuery } from '../dashboard.ts';
import type { AnaliseOperacional } from '../dashboard-record.ts';
import { dayText, ReportBar } from '../report-bar.tsx';
import { AnalysisCharts } from './analysis-charts.tsx';
import { CustomerRanking } from './customer-ranking.tsx';
import { DailyComparison } from './daily-comparison.tsx';
import { ExpenseCards } from './expense-cards.tsx';
import { PeriodBalance } from './period-balance.tsx';
import { periodFigures } from './period-figures.ts';
import { ProductResults, ServiceResults } from './sold-results.tsx';
import { SummaryCards } from './summary-cards.tsx';

/** Whether a period paid: what came in, what went out, and what each product, service and customer brought. */
export function OperationalAnalysisTab({ podeVerResultadoServicos = false }: { podeVerResultadoServicos?: boolean }) {
  const [period, setPeriod] = useShownPeriod();
  // Built from both days, so a new period asks for its own analysis.
  const analysis = useQuery(analiseOperacionalQuery(period.startDate, period.endDate));
  // The order of the checks below matters: data comes first, so an analysis already on screen
  // stays there when a later refresh fails, with only a notice above it. The full error view is
  // left for the case where there is nothing to show.
  const { data, isFetching, isPending, error } = analysis;
  return (
    <div className="flex flex-col gap-6">
      <ReportBar
        title="Análise Operacional"
        subtitle={`${dayText(period.startDate)} até ${dayText(period.endDate)}`}
        isFetching={isFetching}
      >
        <PeriodFields period={period} onPeriodChange={setPeriod} />
      </ReportBar>
      {data ? (
        <>
          <FailedReadNotice query={analysis}>Não foi possível atualizar a análise.</FailedReadNotice>
          <AnalysedPeriod analise={data} period={period} />
          <ProductResults period={period} />
          {podeVerResultadoServicos && <ServiceResults period={period} />}
          <CustomerRanking period={period} podeVerResultadoServicos={podeVerResultadoServicos} />
          <DailyComparison period={period} />
          <PeriodBalance figures={periodFigures(data, period)} period={period} />
        </>
      ) : isPending ? (
        <AnalysisSkeleton />
      ) : (
        <FailedAnalysis error={error} retrying={isFetching} onRetry={() => analysis.refetch()} />
      )}
    </div>
  );
}

/**
 * A component of its own because the analysis is certain to exist here; in the tab the hook would
 * have to run before the data check.
 */
function AnalysedPeriod({ analise, period }: { analise: AnaliseOperacional; period: DayRange }) {
  // Recomputed only when the analysis or the period object changes, so the cards and charts get
  // the same figures object on other renders. PeriodBalance gets its own call with the same
  // arguments and therefore equal numbers.
  const figures = useMemo(() => periodFigures(analise, period), [analise, period]);
  return (
    <>
      <SummaryCards figures={figures} analise={analise} period={period} />
      <ExpenseCards analise={analise} />
      <AnalysisCharts figures={figures} analise={analise} />
    </>
  );
}

interface FailedAnalysisProps {
  error: unknown;
  retrying: boolean;
  onRetry: () => void;
}

/**
 * The rest props carry retrying and onRetry on to ErrorState. The refusal message is preferred as
 * description, and the general error detail fills in when there is none.
 */
function FailedAnalysis({ error, ...retry }: FailedAnalysisProps) {
  // The error is unknown until isAxiosError narrows it. A request that got no reply has no
  // response, so the comparison is false and the hint about the route stays away.
  const isUnknownRoute = isAxiosError(error) && error.response?.status === 404;
  return (
    <div className="mx-auto w-full max-w-xl">
      <ErrorState
        {...retry}
        title="Erro ao carregar análise operacional."
        description={refusalMessage(error, '') || apiErrorDetail(error, 'Erro desconhecido')}
      />
      {isUnknownRoute && (
        <Notice tone="warning">
          <span>
            <b>Atenção:</b> A rota não foi encontrada (404). Certifique-se de que o servidor backend foi reiniciado após
            a atualização.
          </span>
        </Notice>
      )}
    </div>
  );
}

/**
 * Mirrors a row of three cards above a row of two charts, and the status role announces the
 * loading.
 */
function AnalysisSkeleton() {
  return (
    <div role="status" aria-label="Carregando análise operacional" className="flex animate-pulse flex-col gap-4">
      <div className="grid gap-4 lg:grid-cols-3">
        {repeat(3, (place) => (
          <SkeletonCard key={place} className="space-y-4">
            <div className="h-4 w-1/2 rounded-control bg-sunken" />
            <div className="h-8 w-2/3 rounded-control bg-sunken" />
            <div className="h-24 rounded-control bg-sunken" />
          </SkeletonCard>
        ))}
      </div>
      <div className="grid gap-4 lg:grid-cols-2">
        {repeat(2, (place) => (
          <SkeletonCard key={place} className="h-75">
            <div className="h-full rounded-control bg-sunken" />
          </SkeletonCard>
        ))}
      </div>
    </div>
  );
}
