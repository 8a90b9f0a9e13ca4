import { useQuery } from '@tanstack/react-query';
import { Building } from 'lucide-react';
import { formatNumberBR } from '../../data/numbers.ts';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { PageFrame } from '../../shell/page/page-frame.tsx';
import { PageHeader, type PageMetric } from '../../shell/page/page-header.tsx';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { Tab, TabList, TabPanel, Tabs } from '../../shell/ui/tabs.tsx';
import { FixedAssetList } from './fixed-asset-list.tsx';
import { bensPatrimoniaisQuery, patrimonioOverviewQuery } from './patrimonio.ts';
import { activeAssets } from './patrimonio-record.ts';
import { PatrimonioSkeleton, StockValuationOverview } from './stock-valuation-overview.tsx';

/** What the company owns: its stock and its fixed assets. */
export function PatrimonioPage() {
  const overview = useQuery(patrimonioOverviewQuery());
  const activeCount = activeAssets(useQuery(bensPatrimoniaisQuery()).data ?? []).length;
  const valuation = overview.isError && !overview.data ? null : overview.data;
  const kpis = valuation?.kpis;

  const metrics: PageMetric[] = [
    { label: 'produtos', value: formatNumberBR(kpis?.total_produtos), color: 'slate', hidden: !kpis },
    { label: 'itens', value: formatNumberBR(kpis?.total_itens), color: 'blue', hidden: !kpis },
    {
      label: 'baixo estoque',
      value: formatNumberBR(kpis?.estoque_baixo),
      color: 'orange',
      hidden: !kpis?.estoque_baixo,
    },
    { label: 'bens ativos', value: activeCount, color: 'indigo', hidden: activeCount === 0 },
  ];

  return (
    <Tabs defaultValue="estoque" className="h-dvh *:h-full">
      <PageFrame
        header={
          <PageHeader
            icon={Building}
            title="Patrimônio"
            subtitle="Estoque e bens fixos da empresa"
            isFetching={overview.isFetching}
            metrics={metrics}
          />
        }
        filters={
          <TabList aria-label="Patrimônio">
            <Tab value="estoque">Estoque</Tab>
            <Tab value="bens">Bens Fixos</Tab>
          </TabList>
        }
      >
        <TabPanel value="estoque" className="space-y-4">
          {valuation === undefined && <PatrimonioSkeleton />}
          {valuation === null && (
            <ErrorState
              title="Erro ao carregar dados do patrimônio."
              onRetry={() => overview.refetch()}
              retrying={overview.isFetching}
            />
          )}
          {valuation && (
            <>
              <FailedReadNotice query={overview}>Não foi possível atualizar os dados do patrimônio.</FailedReadNotice>
              <StockValuationOverview overview={valuation} />
            </>
          )}
        </TabPanel>
        <TabPanel value="bens" className="space-y-4">
          <FixedAssetList />
        </TabPanel>
      </PageFrame>
    </Tabs>
  );
}
