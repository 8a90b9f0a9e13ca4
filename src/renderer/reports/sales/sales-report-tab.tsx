import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { formasPagamentoQuery, todasFormasPagamentoQuery } from '../../data/company/formas-pagamento.ts';
import { lazyDialog } from '../../shell/lazy-dialog.tsx';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { FilterSelect } from '../../shell/ui/fields/filter-select.tsx';
import { PeriodFields } from '../../shell/ui/fields/period-fields.tsx';
import { repeat, SkeletonCard } from '../../shell/ui/skeleton.tsx';
import { useShownPeriod } from '../../shell/use-shown-period.ts';
import { colaboradoresQuery } from '../../staff/colaboradores.ts';
import { dashboardOverviewQuery } from '../dashboard.ts';
import type { DashboardOverview } from '../dashboard-record.ts';
import { dayText, ReportBar } from '../report-bar.tsx';
import { reportMethodLabel } from './payment-methods.ts';
import { SalesCards } from './sales-cards.tsx';
import { EvolutionChart, PaymentsChart } from './sales-charts.tsx';
import { soldQuantity } from './sales-figures.ts';
import { RecentSales, SoldRanking } from './sales-lists.tsx';

const CreditSaleDetails = lazyDialog(
  () => import('../../sales/receivables/credit-sale-details.tsx'),
  'CreditSaleDetails',
);

const ALL = 'todos';
const ME = 'me';
const meText = 'Eu (usuário logado)';

/** What was sold in a period, by everyone or by one seller. */
export function SalesReportTab({ canViewTodosResponsaveis = false }: { canViewTodosResponsaveis?: boolean }) {
  const [period, setPeriod] = useShownPeriod();
  const [chosenSeller, setSeller] = useState(ALL);
  const seller = canViewTodosResponsaveis ? chosenSeller.replace(ALL, '') : ME;

  const staff = useQuery({ ...colaboradoresQuery(), enabled: canViewTodosResponsaveis });
  const overview = useQuery({
    ...dashboardOverviewQuery(period.startDate, period.endDate, seller),
    placeholderData: keepPreviousData,
  });
  const { data, isPending, isFetching, refetch } = overview;

  const { startDate, endDate } = period;
  const days = startDate && endDate ? `${dayText(startDate)} até ${dayText(endDate)}` : 'Selecione o período';
  const sellerName = seller === ME ? meText : (staff.data?.find(({ id }) => id === seller)?.nome ?? 'Responsável');

  return (
    <div className="flex flex-col gap-4">
      <ReportBar
        title="Relatório de Vendas"
        note="(Faturamento Bruto)"
        subtitle={seller ? `${days} · ${sellerName}` : days}
        isFetching={isFetching}
      >
        <PeriodFields period={period} onPeriodChange={setPeriod} allowsOpenEnds />
        {canViewTodosResponsaveis && (
          <FilterSelect
            label="Vendedor"
            className="w-full sm:w-72"
            value={chosenSeller}
            onValueChange={setSeller}
            options={[
              { value: ALL, label: 'Todos os vendedores' },
              { value: ME, label: meText },
              ...(staff.data ?? []).map(({ id, nome }) => ({ value: id, label: nome })),
            ]}
          />
        )}
      </ReportBar>
      {data ? (
        <>
          <FailedReadNotice query={overview}>Não foi possível atualizar o relatório.</FailedReadNotice>
          <SalesReport overview={data} />
        </>
      ) : isPending ? (
        <SalesReportSkeleton />
      ) : (
        <ErrorState title="Erro ao carregar relatório de vendas." onRetry={() => refetch()} retrying={isFetching} />
      )}
    </div>
  );
}

function SalesReport({ overview }: { overview: DashboardOverview }) {
  const { topProductsPeriod = [], topServicesPeriod = [], recentSales = [] } = overview;
  const { data: forms } = useQuery(formasPagamentoQuery());
  const { data: allForms } = useQuery(todasFormasPagamentoQuery());
  const labelOf = (code: string) => reportMethodLabel(code, forms, allForms);
  const [openSaleId, setOpenSaleId] = useState<string | null>(null);

  return (
    <>
      <SalesCards overview={overview} />
      <div className="grid gap-4 lg:grid-cols-2">
        <EvolutionChart months={overview.evolutionMonthly ?? []} />
        <PaymentsChart summary={overview.paymentSummary ?? []} labelOf={labelOf} />
      </div>
      <div className="flex flex-wrap gap-4">
        <SoldRanking
          title="+ Vendidos"
          items={topProductsPeriod.map((item) => ({ ...item, quantidade: soldQuantity(item) }))}
          empty="Nenhum produto vendido no período"
        />
        {topServicesPeriod.length > 0 && (
          <SoldRanking
            title="+ Realizados"
            items={topServicesPeriod.map((item) => ({ ...item, quantidade: `${item.totalSold} realizados` }))}
          />
        )}
        <RecentSales sales={recentSales} labelOf={labelOf} onOpen={setOpenSaleId} />
      </div>
      {openSaleId && <CreditSaleDetails key={openSaleId} saleId={openSaleId} onClose={() => setOpenSaleId(null)} />}
    </>
  );
}

function SalesReportSkeleton() {
  return (
    <div role="status" aria-label="Carregando relatório de vendas" className="flex animate-pulse flex-col gap-4">
      <div className="grid grid-cols-2 gap-3 lg:grid-cols-4">
        {repeat(4, (place) => (
          <SkeletonCard key={place} className="h-28">
            <div className="h-full rounded-control bg-sunken" />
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
