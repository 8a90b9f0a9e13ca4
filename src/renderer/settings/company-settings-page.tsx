import { CloudOff, LockKeyhole, Settings } from 'lucide-react';
import { useDeferredValue } from 'react';
import { LazyBoundary } from '../shell/lazy-boundary.tsx';
import { PageFrame } from '../shell/page/page-frame.tsx';
import { PageHeader } from '../shell/page/page-header.tsx';
import { Badge } from '../shell/ui/badge.tsx';
import { bringIntoView, startAtTop } from '../shell/ui/bring-into-view.ts';
import { EmptyState } from '../shell/ui/empty-state.tsx';
import { Tab, TabList, TabPanel, Tabs } from '../shell/ui/tabs.tsx';
import type { SettingsTab } from './company-settings-tabs.ts';
import { isUsable } from './frame/tab-choice.ts';
import { useSettingsTabs } from './frame/use-settings-tabs.ts';
import { SettingsLoading } from './frame/when-read.tsx';
import type { SettingsTabId } from './settings-tab-rules.ts';

const NEEDS_SERVER = 'Disponivel apenas com conexao com o servidor';

export function CompanySettingsPage() {
  const { tabs, selected, opening, select, isLoading, isOffline } = useSettingsTabs();
  // The tab that is left stays for the moment in which the next one's code is loaded: no spinner flashes between them.
  const shown = useDeferredValue(selected);
  // Whoever comes back before that finds the tab opened anew, too, without what was typed.
  const shownOpening = useDeferredValue(opening);

  return (
    <Tabs
      value={selected?.id ?? ''}
      onValueChange={(id) => select(id as SettingsTabId)}
      activationMode="manual"
      className="h-dvh *:h-full"
    >
      <PageFrame
        header={
          <PageHeader
            icon={Settings}
            title="Configurações da Empresa"
            subtitle="Gerencie pagamentos, integrações, regras de vendas e impressão"
          />
        }
        filters={
          <TabList aria-label="Configurações da Empresa" className="scroll-px-16 gap-1">
            {tabs.map((tab) => (
              <BarTab key={tab.id} tab={tab} isSelected={tab === selected} isOff={!isUsable(tab, isOffline)} />
            ))}
          </TabList>
        }
      >
        <LazyBoundary fallback={<SettingsLoading />}>
          {isLoading && <SettingsLoading />}
          {!isLoading && tabs.length === 0 && (
            <EmptyState
              icon={<LockKeyhole />}
              title="Nenhuma configuração liberada para você"
              description="Peça ao proprietário a permissão para as áreas que você precisa configurar."
            />
          )}
          {shown && (
            <TabPanel
              key={`${shown.id} ${shownOpening}`}
              ref={startAtTop}
              value={shown.id}
              forceMount
              tabIndex={-1}
              className={paneClasses}
            >
              {isUsable(shown, isOffline) ? <shown.content /> : <EmptyState icon={<CloudOff />} title={NEEDS_SERVER} />}
            </TabPanel>
          )}
        </LazyBoundary>
      </PageFrame>
    </Tabs>
  );
}

/** The margin keeps a focused field clear of the save bar. */
const paneClasses = 'flex grow flex-col gap-4 outline-none **:scroll-mb-24';

function BarTab({ tab, isSelected, isOff }: { tab: SettingsTab; isSelected: boolean; isOff: boolean }) {
  return (
    <Tab
      ref={isSelected ? bringIntoView : undefined}
      value={tab.id}
      disabled={isOff}
      title={isOff ? NEEDS_SERVER : undefined}
      className="gap-1.5 bg-surface px-3 shadow-card disabled:bg-sunken disabled:text-ink-faint disabled:shadow-none"
    >
      {tab.label}
      {isOff && <Badge className="h-5 bg-surface px-1.5 text-2xs">Off</Badge>}
    </Tab>
  );
}
