import { useState } from 'react';
import { bringIntoView } from '../../shell/ui/bring-into-view.ts';
import { Card } from '../../shell/ui/card.tsx';
import { Tab, TabList, TabPanel, Tabs } from '../../shell/ui/tabs.tsx';
import { StoreDetails } from './store-details.tsx';
import { StoreHours } from './store-hours.tsx';
import { EMPTY_PAUSE, StorePauses } from './store-pauses.tsx';

/** The company's store on iFood. Each tab is read anew when it is chosen. */
export function IfoodStorePanel() {
  const [tab, setTab] = useState('informacoes');
  const [typedPause, setTypedPause] = useState(EMPTY_PAUSE);
  return (
    <Card ref={bringIntoView} aria-label="Loja no iFood">
      <Tabs value={tab} onValueChange={setTab} activationMode="manual" className="flex flex-col gap-3">
        <TabList aria-label="Loja no iFood">
          <Tab value="informacoes">Informações</Tab>
          <Tab value="pausas">Pausas</Tab>
          <Tab value="horarios">Horários</Tab>
        </TabList>
        <TabPanel value="informacoes" tabIndex={-1} className={panelClasses}>
          <StoreDetails />
        </TabPanel>
        <TabPanel value="pausas" tabIndex={-1} className={panelClasses}>
          <StorePauses typed={typedPause} onTyped={setTypedPause} />
        </TabPanel>
        <TabPanel value="horarios" tabIndex={-1} className={panelClasses}>
          <StoreHours />
        </TabPanel>
      </Tabs>
    </Card>
  );
}

/** The height keeps the page from jumping while a tab loads. */
const panelClasses = 'flex min-h-96 flex-col gap-3 outline-none';
