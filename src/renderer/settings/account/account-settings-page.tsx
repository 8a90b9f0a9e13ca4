/*
 * Lays out the account settings as tabs, from one table that gives each tab its id, label and
 * content. The page filters the table first and draws both the tab buttons and the panels from the
 * result, so a tab that is left out has neither.
 */
import { CircleUserRound } from 'lucide-react';
import { getDesktopBridge } from '../../data/desktop-bridge.ts';
import { PageFrame } from '../../shell/page/page-frame.tsx';
import { PageHeader } from '../../shell/page/page-header.tsx';
import { Tab, TabList, TabPanel, Tabs } from '../../shell/ui/tabs.tsx';
import { AccountSecurityTab } from './security/account-security-tab.tsx';
import { SystemToolsTab } from './system/system-tools-tab.tsx';

/**
 * An entry without isDesktopOnly is shown everywhere. The page opens on conta, so that entry must
 * keep its id and stay free of the flag. content holds the component itself, which the page mounts
 * inside the panel.
 */
const ACCOUNT_SETTINGS_TABS = [
  { id: 'conta', label: 'Conta e Segurança', content: AccountSecurityTab },
  { id: 'sistema', label: 'Sistema', content: SystemToolsTab, isDesktopOnly: true },
];

const TITLE = 'Configurações da Conta';

export function AccountSettingsPage() {
  // Without a desktop bridge only conta is left of the two, and SystemToolsTab is not mounted at
  // all.
  const tabs = ACCOUNT_SETTINGS_TABS.filter(({ isDesktopOnly }) => !isDesktopOnly || getDesktopBridge());
  return (
    <Tabs defaultValue="conta" className="h-dvh *:h-full">
      <PageFrame
        header={<PageHeader icon={CircleUserRound} title={TITLE} subtitle="Segurança da conta e opções do sistema" />}
        filters={
          <TabList aria-label={TITLE} className="gap-1.5">
            {tabs.map(({ id, label }) => (
              <Tab key={id} value={id} className="bg-surface px-3 shadow-card">
                {label}
              </Tab>
            ))}
          </TabList>
        }
      >
        {/* The tabs stay mounted: a synchronisation or a download goes on behind the other one. */}
        {tabs.map((tab) => (
          <TabPanel
            key={tab.id}
            value={tab.id}
            forceMount
            tabIndex={-1}
            className="flex flex-col gap-4 outline-none data-[state=inactive]:hidden"
          >
            <tab.content />
          </TabPanel>
        ))}
      </PageFrame>
    </Tabs>
  );
}
