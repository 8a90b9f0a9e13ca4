import { ChartColumn, HandCoins, type LucideIcon } from 'lucide-react';
import { Tabs } from 'radix-ui';
import type { ReactNode } from 'react';
import { ReceivablesTab } from '../sales/receivables/tab/receivables-tab.tsx';
import { PageFrame } from '../shell/page/page-frame.tsx';
import { PageHeader } from '../shell/page/page-header.tsx';

interface ReportTab {
  id: string;
  label: string;
  icon: LucideIcon;
  content: ReactNode;
}

const REPORT_TABS: readonly ReportTab[] = [
  { id: 'contas-receber', label: 'Contas a Receber', icon: HandCoins, content: <ReceivablesTab /> },
];

/** Only the selected tab is mounted: one that is left starts afresh the next time. */
export function ReportsPage() {
  return (
    <Tabs.Root defaultValue={REPORT_TABS[0]?.id} className="h-dvh *:h-full">
      <PageFrame
        header={
          <>
            <PageHeader
              icon={ChartColumn}
              title="Relatórios"
              subtitle="Acompanhe o desempenho do negócio com uma visão mais clara e objetiva."
            />
            <TabBar tabs={REPORT_TABS} />
          </>
        }
      >
        {REPORT_TABS.map(({ id, content }) => (
          <Tabs.Content key={id} value={id} tabIndex={-1} className="outline-none">
            {content}
          </Tabs.Content>
        ))}
      </PageFrame>
    </Tabs.Root>
  );
}

function TabBar({ tabs }: { tabs: readonly ReportTab[] }) {
  return (
    <Tabs.List
      aria-label="Relatórios"
      className="flex shrink-0 overflow-x-auto border-b border-line bg-surface px-1 scrollbar-none md:px-3"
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
