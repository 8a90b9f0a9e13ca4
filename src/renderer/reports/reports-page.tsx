import { ChartColumn, ChartNoAxesCombined, FileText, HandCoins, type LucideIcon, ShoppingCart } from 'lucide-react';
import { Tabs } from 'radix-ui';
import { type ReactNode, useDeferredValue, useState } from 'react';
import { LazyBoundary } from '../shell/lazy-boundary.tsx';
import { loadAhead } from '../shell/lazy-component.ts';
import { lazyPart } from '../shell/lazy-part.tsx';
import { PageFrame } from '../shell/page/page-frame.tsx';
import { PageHeader } from '../shell/page/page-header.tsx';
import { useMenuAccess } from '../shell/routing/menu-access.ts';
import { startAtTop } from '../shell/ui/bring-into-view.ts';
import { Loading } from '../shell/ui/loading.tsx';
import { type ReportRights, reportRights } from './report-rights.ts';
import { SalesReportTab } from './sales/sales-report-tab.tsx';

// The page opens with the sales. What the other tabs need, dialogs and all, is loaded beside them: asked for with a tab, it
// would wait until the sales' figures and charts are there.
const OperationalAnalysisTab = lazyPart(
  () => import('./analysis/operational-analysis-tab.tsx'),
  'OperationalAnalysisTab',
);
const ReceivablesTab = lazyPart(() => import('../sales/receivables/tab/receivables-tab.tsx'), 'ReceivablesTab');
const FiscalNotesReportTab = lazyPart(() => import('./fiscal/fiscal-notes-report-tab.tsx'), 'FiscalNotesReportTab');

for (const tab of [ReceivablesTab, OperationalAnalysisTab, FiscalNotesReportTab]) void loadAhead(tab);

interface ReportTab {
  id: string;
  label: string;
  icon: LucideIcon;
  isOffered?: (rights: ReportRights) => boolean;
  content: (rights: ReportRights) => ReactNode;
}

const REPORT_TABS: readonly ReportTab[] = [
  {
    id: 'vendas',
    label: 'Vendas',
    icon: ShoppingCart,
    isOffered: ({ podeVerPainel }) => podeVerPainel,
    content: ({ canViewTodosResponsaveis }) => <SalesReportTab canViewTodosResponsaveis={canViewTodosResponsaveis} />,
  },
  {
    id: 'analise-operacional',
    label: 'Análise operacional',
    icon: ChartNoAxesCombined,
    isOffered: ({ podeVerAnalise }) => podeVerAnalise,
    content: ({ podeVerResultadoServicos }) => (
      <OperationalAnalysisTab podeVerResultadoServicos={podeVerResultadoServicos} />
    ),
  },
  { id: 'contas-receber', label: 'Contas a Receber', icon: HandCoins, content: () => <ReceivablesTab /> },
  {
    id: 'fiscal',
    label: 'Fiscal',
    icon: FileText,
    isOffered: ({ podeVerPainel }) => podeVerPainel,
    content: () => <FiscalNotesReportTab />,
  },
];

/** Only the selected tab is mounted: one that is left starts afresh the next time. */
export function ReportsPage() {
  const rights = reportRights(useMenuAccess());
  const tabs = REPORT_TABS.filter(({ isOffered }) => isOffered?.(rights) ?? true);
  const [selected, select] = useState('vendas');
  const open = tabs.find(({ id }) => id === selected) ?? tabs[0];
  // A tab that is no longer offered doesn't come back by itself.
  if (open && open.id !== selected) select(open.id);
  // The tab that is left stays in sight for the moment in which the next one's code is loaded.
  const shown = useDeferredValue(open);

  return (
    <Tabs.Root value={open?.id} onValueChange={select} className="h-dvh *:h-full">
      <PageFrame
        header={
          <>
            <PageHeader
              icon={ChartColumn}
              title="Relatórios"
              subtitle="Acompanhe o desempenho do negócio com uma visão mais clara e objetiva."
            />
            <TabBar tabs={tabs} />
          </>
        }
      >
        <LazyBoundary fallback={<Loading>Carregando...</Loading>}>
          {shown && (
            <Tabs.Content
              key={shown.id}
              ref={startAtTop}
              value={shown.id}
              forceMount
              inert={shown !== open}
              tabIndex={-1}
              className="outline-none"
            >
              {shown.content(rights)}
            </Tabs.Content>
          )}
        </LazyBoundary>
      </PageFrame>
    </Tabs.Root>
  );
}

function TabBar({ tabs }: { tabs: readonly ReportTab[] }) {
  return (
    <Tabs.List
      aria-label="Relatórios"
      className="flex shrink-0 overflow-x-auto border-b border-line bg-surface px-1 pointer-coarse:scrollbar-none md:px-3"
    >
      {tabs.map(({ id, label, icon: Icon }) => (
        <Tabs.Trigger
          key={id}
          value={id}
          className="flex h-11 shrink-0 items-center gap-2 border-b-2 border-transparent px-3 font-medium text-ink-muted -outline-offset-2 transition-colors hover:text-ink aria-selected:border-accent aria-selected:text-accent-ink"
        >
          <Icon className="size-4" />
          {label}
        </Tabs.Trigger>
      ))}
    </Tabs.List>
  );
}
