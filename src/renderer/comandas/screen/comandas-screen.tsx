import { Plus, Settings, Utensils } from 'lucide-react';
import { type Action, ActionButton } from '../../shell/page/action.tsx';
import { PageFrame } from '../../shell/page/page-frame.tsx';
import { PageHeader } from '../../shell/page/page-header.tsx';
import { PagingFooter } from '../../shell/page/paging-footer.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { usePermissions } from '../../shell/use-permissions.ts';
import type { MesaStatus } from '../comanda-record.ts';
import { useMesaWording } from '../use-mesa-wording.ts';
import { ComandasDialogs } from './comandas-dialogs.tsx';
import { ScreenFilterBar } from './screen-filter-bar.tsx';
import { ComandaTiles, MesaTiles } from './tab-tiles.tsx';
import { useCodeLookup } from './use-code-lookup.ts';
import { useScannedCards } from './use-scanned-cards.ts';
import { useScreenDialogs } from './use-screen-dialogs.ts';
import { useScreenFilters } from './use-screen-filters.ts';
import { useScreenLists } from './use-screen-lists.ts';
import { useSearchFocus } from './use-search-focus.ts';

/** Where waiters and cashiers work: the map of the tables, and the comandas. */
export function ComandasScreen() {
  const wording = useMesaWording();
  const { temPermissao } = usePermissions();
  const filters = useScreenFilters();
  const lists = useScreenLists(filters, wording.isLodging);
  const search = useSearchFocus(filters.tab);
  const dialogs = useScreenDialogs(search.focus);
  const { lookUp, lookUpCard, lookUpCameraCode } = useCodeLookup(lists.open, filters, dialogs);
  useScannedCards(lookUpCard);

  const isMesaTab = filters.tab === 'mesa';
  const Tiles = isMesaTab ? MesaTiles : ComandaTiles;
  const { paging } = isMesaTab ? lists.mesaTab : lists.comandaTab;
  const countOf = (wanted: MesaStatus) => lists.mesas.filter(({ status }) => status === wanted).length;
  const create: Action = {
    label: `Nova ${isMesaTab ? wording.Mesa : 'Comanda'}`,
    icon: Plus,
    hidden: !temPermissao(isMesaTab ? 'comandas_mesas:criar' : 'comandas:criar'),
    run: () => dialogs.open({ name: isMesaTab ? 'mesa-form' : 'new-comanda' }),
  };

  return (
    <PageFrame
      header={
        <PageHeader
          icon={Utensils}
          title="Comandas"
          subtitle="Gerencie mesas e comandas"
          isFetching={lists.isFetching}
          metrics={[
            { label: wording.mesas, value: lists.mesas.length, color: 'slate' },
            { label: 'livres', value: countOf('livre'), color: 'green' },
            { label: 'ocupadas', value: countOf('ocupada'), color: 'orange' },
            { label: 'em aberto', value: lists.open.length, color: 'blue' },
          ]}
          actions={
            <>
              <ActionButton variant="primary" action={create} />
              {temPermissao('comandas:criar') && (
                <IconButton
                  label="Configurações"
                  variant="secondary"
                  onClick={() => dialogs.open({ name: 'settings' })}
                >
                  <Settings />
                </IconButton>
              )}
            </>
          }
        />
      }
      filters={
        <ScreenFilterBar
          filters={filters}
          wording={wording}
          searchRef={search.ref}
          onReadCard={() => dialogs.open({ name: 'card-read' })}
          onCameraCode={lookUpCameraCode}
        />
      }
      footer={<PagingFooter isHiddenAlone paging={paging} noun={`${isMesaTab ? wording.mesa : 'comanda'}(s)`} />}
    >
      <Tiles lists={lists} wording={wording} open={dialogs.open} create={create} />
      <ComandasDialogs dialogs={dialogs} lists={lists} onCode={lookUp} />
    </PageFrame>
  );
}
