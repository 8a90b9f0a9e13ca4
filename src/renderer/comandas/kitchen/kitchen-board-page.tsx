import { useQuery } from '@tanstack/react-query';
import { CloudOff, Settings } from 'lucide-react';
import { useEffect, useMemo, useState } from 'react';
import { useBackendStatus } from '../../data/backend-status.ts';
import { KITCHEN_ORDER_SOUND } from '../../shell/live/preparo-notifications.tsx';
import { useWatchedBoard } from '../../shell/live/watched-board.ts';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { useMobileViewport } from '../../shell/use-mobile-viewport.ts';
import { preparoConfiguracoesQuery } from '../preparo.ts';
import { useAutomaticRun } from './automatic/use-automatic-run.ts';
import { FinishAllButton } from './board/finish-all-button.tsx';
import { BoardColumns, HistoryColumns } from './board/kitchen-columns.tsx';
import { BoardCounts, HistoryCounts } from './board/kitchen-counts.tsx';
import { KitchenFilters } from './board/kitchen-filters.tsx';
import { KitchenFooter } from './board/kitchen-footer.tsx';
import { KitchenTitle } from './board/kitchen-title.tsx';
import { useKitchenChoices } from './board/use-kitchen-choices.ts';
import { useKitchenList } from './board/use-kitchen-list.ts';
import { useUrgentSound } from './board/use-urgent-sound.ts';
import { PreparationStationsContext } from './cards/preparation-badges.tsx';
import { KitchenSettingsSheet } from './settings/kitchen-settings-sheet.tsx';

const CLOCK_TICK_MS = 10_000;

export function KitchenBoardPage() {
  const choices = useKitchenChoices();
  const { list, reading } = useKitchenList(choices);
  const mode = useQuery(preparoConfiguracoesQuery()).data?.modo_impressao_pedido;
  const [showsSettings, setShowsSettings] = useState(false);
  const now = Math.max(useClock(), list.dataUpdatedAt);
  useUrgentSound(reading);
  useWatchedBoard(useMobileViewport() ? null : KITCHEN_ORDER_SOUND);
  useAutomaticRun(reading);

  const { view, stations, destino } = choices;
  const stationByCode = useMemo(() => new Map(stations?.map((station) => [station.codigo, station])), [stations]);
  const items = list.data;
  const isBoard = view === 'board';
  const Columns = isBoard ? BoardColumns : HistoryColumns;

  return (
    <main className="flex h-dvh flex-col">
      <header className="shrink-0 border-b border-line bg-surface px-4">
        <KitchenTitle isFetching={list.isFetching} readAt={list.dataUpdatedAt}>
          {items && (isBoard ? <BoardCounts items={items} now={now} /> : <HistoryCounts items={items} />)}
        </KitchenTitle>
        <KitchenFilters choices={choices}>
          <FinishAllButton items={items ?? []} />
          <IconButton label="Configurações" className="size-11" onClick={() => setShowsSettings(true)}>
            <Settings />
          </IconButton>
        </KitchenFilters>
      </header>

      <div className="shrink-0 space-y-2 px-4 pt-2 empty:hidden">
        <OfflineBanner />
        {items && <FailedReadNotice query={list}>Não foi possível atualizar a lista.</FailedReadNotice>}
      </div>

      {!items && list.errorUpdateCount > 0 ? (
        <div className="grid flex-1 place-content-center">
          <ErrorState retrying={list.isFetching} onRetry={() => list.refetch()} />
        </div>
      ) : (
        <PreparationStationsContext value={stationByCode}>
          <Columns key={destino} items={items} mode={mode} now={now} />
        </PreparationStationsContext>
      )}

      <KitchenFooter view={view} days={choices.days} />
      <KitchenSettingsSheet isOpen={showsSettings} onClose={() => setShowsSettings(false)} />
    </main>
  );
}

function useClock(): number {
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    const timer = setInterval(() => setNow(Date.now()), CLOCK_TICK_MS);
    return () => clearInterval(timer);
  }, []);
  return now;
}

function OfflineBanner() {
  const { isDesktopApp, isBackendOnline } = useBackendStatus();
  if (!isDesktopApp || isBackendOnline) return null;
  return (
    <Notice tone="warning" icon={<CloudOff />} className="md:text-base">
      Sem internet — a fila da cozinha não está atualizando. Os pedidos lançados aparecem aqui quando a conexão voltar.
    </Notice>
  );
}
