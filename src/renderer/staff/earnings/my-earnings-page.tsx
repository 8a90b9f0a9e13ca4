/*
 * Loads a member's earnings with one query and shows them in two tabs, what is still to come and
 * what has been paid. The totals and the received list are worked out here from that one answer
 * and handed to both the header and the tabs, so the two agree. A press in either tab stores an id
 * and a kind, and the detail dialog is there for as long as that selection lasts.
 */
import { useQuery } from '@tanstack/react-query';
import { Wallet } from 'lucide-react';
import { useEffect, useState } from 'react';
import { toastApiError } from '../../data/api-error.ts';
import { formatCentavos } from '../../data/money.ts';
import { lazyDialog } from '../../shell/lazy-dialog.tsx';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { PageFrame } from '../../shell/page/page-frame.tsx';
import { PageHeader } from '../../shell/page/page-header.tsx';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { repeat, SkeletonBlock, SkeletonCard } from '../../shell/ui/skeleton.tsx';
import { Tab, TabList, TabPanel, Tabs } from '../../shell/ui/tabs.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { pendingFigures, receivedEntries } from './earnings-figures.ts';
import { meusRecebimentosQuery } from './meus-recebimentos.ts';
import type { TipoRecebimento } from './recebimento-record.ts';
import { ReceivedTab } from './received-tab.tsx';
import { ToReceiveTab } from './to-receive-tab.tsx';

/**
 * Imported apart from the page's own code. The second argument is the name of the export in that
 * module, so renaming the component means changing this text as well.
 */
const EarningsDetail = lazyDialog(() => import('./earnings-detail.tsx'), 'EarningsDetail');

/** What the business owes a member of staff, and what it has paid them, for the member's own eyes. */
export function MyEarningsPage() {
  const query = useQuery(meusRecebimentosQuery());
  // Holds the kind along with the id, since an id alone does not tell a salary from a commission.
  const [selected, setSelected] = useState<{ id: string; tipo: TipoRecebimento } | null>(null);
  // Stays undefined until data has arrived; the header hides its amount and the tab panels are
  // held back on that account.
  const figures = query.data && pendingFigures(query.data);
  const received = query.data && receivedEntries(query.data);

  // Raised in an effect that depends on the error, so one failure gives one toast however often
  // the page renders, and a later failure with a new error object gives another.
  useEffect(() => {
    if (!query.error) return;
    toastApiError(toast.error, query.error, 'Erro', 'Não foi possível carregar os lançamentos.');
  }, [query.error]);

  // The body has three cases: skeletons while the first load runs, an error state with a retry if
  // that load failed, and otherwise the tabs. A refresh that fails later keeps the data, so the
  // tabs stay and the notice above them has the word.
  return (
    <Tabs defaultValue="a-receber" className="h-dvh *:h-full">
      <PageFrame
        header={
          <PageHeader
            icon={Wallet}
            title="Meus Recebimentos"
            subtitle="Salário, comissões e histórico de repasses"
            isFetching={query.isFetching}
            metrics={[
              {
                label: 'a receber',
                value: formatCentavos(figures?.aReceber ?? 0),
                color: figures && figures.aReceber > 0 ? 'green' : 'slate',
                hidden: !figures,
              },
              { label: 'recebimentos', value: received?.length ?? 0, color: 'slate', hidden: !received?.length },
            ]}
          />
        }
        filters={
          <TabList aria-label="Recebimentos">
            <Tab value="a-receber">A Receber</Tab>
            <Tab value="recebidos">Recebidos</Tab>
          </TabList>
        }
      >
        {query.isPending && <Loading />}
        {query.isLoadingError && <ErrorState onRetry={() => query.refetch()} retrying={query.isFetching} />}
        {query.data && figures && received && (
          <>
            <FailedReadNotice query={query}>Não foi possível atualizar os lançamentos.</FailedReadNotice>
            <TabPanel value="a-receber" className="space-y-4 outline-none">
              <ToReceiveTab
                pendentes={query.data.pendentes}
                figures={figures}
                onOpenSalary={({ id }) => setSelected({ id, tipo: 'salario' })}
              />
            </TabPanel>
            <TabPanel value="recebidos" className="outline-none">
              <ReceivedTab entries={received} onOpen={setSelected} />
            </TabPanel>
          </>
        )}
        {selected && <EarningsDetail {...selected} onClose={() => setSelected(null)} />}
      </PageFrame>
    </Tabs>
  );
}

/**
 * The blocks hold no text, so the role and the label are what tell a screen reader that the page
 * is loading.
 */
function Loading() {
  return (
    <div role="status" aria-label="Carregando" className="animate-pulse">
      <SkeletonCard className="space-y-4">
        <SkeletonBlock className="h-8 w-48" />
        {repeat(4, (row) => (
          <SkeletonBlock key={row} className="h-12" />
        ))}
      </SkeletonCard>
    </div>
  );
}
