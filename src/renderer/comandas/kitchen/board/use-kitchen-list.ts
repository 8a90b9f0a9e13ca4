import { useQuery } from '@tanstack/react-query';
import { useEffect, useMemo } from 'react';
import { BurstTimers } from '../../../shell/live/burst-timers.ts';
import { connectPreparoSocket } from '../../../shell/live/preparo-channel.ts';
import { announcePreparoUpdate, cozinhaBoardQuery, cozinhaHistoricoQuery, PREPARO_UPDATED } from '../../preparo.ts';
import type { PreparationItem } from '../../preparo-record.ts';
import { refreshKitchenLists } from '../refresh-kitchen.ts';
import type { KitchenChoices } from './use-kitchen-choices.ts';

export const KITCHEN_REFETCH_MS = 5000;

/** One answer for the board. An unchanged list is a new reading too: its items have grown older. */
export interface BoardReading {
  items: PreparationItem[];
  readAt: number;
  /** The station that it shows; all without one. */
  destino?: string;
}

/** The list of the view that is shown, kept up to date. `reading` is never what an earlier visit left in the cache. */
export function useKitchenList({ view, destino, days }: KitchenChoices) {
  const isBoard = view === 'board';
  const board = useQuery({ ...cozinhaBoardQuery(destino), ...keptFresh, enabled: isBoard });
  const history = useQuery({ ...cozinhaHistoricoQuery(days, destino), ...keptFresh, enabled: !isBoard });
  useEffect(followChanges, []);

  const items = isBoard && board.isSuccess && board.isFetchedAfterMount ? board.data : undefined;
  const readAt = board.dataUpdatedAt;
  const reading = useMemo(
    (): BoardReading | undefined => items && { items, readAt, destino },
    [items, readAt, destino],
  );
  return { list: isBoard ? board : history, reading };
}

const keptFresh = {
  staleTime: KITCHEN_REFETCH_MS,
  refetchInterval: KITCHEN_REFETCH_MS,
  refetchIntervalInBackground: true,
  refetchOnMount: 'always',
} as const;

function followChanges(): () => void {
  const bursts = new BurstTimers();
  const refresh = () => bursts.run('listas', refreshKitchenLists);
  window.addEventListener(PREPARO_UPDATED, refresh);
  const socket = connectPreparoSocket({
    onNovoItem: announcePreparoUpdate,
    onItemAtualizado: announcePreparoUpdate,
    onNovoLote: announcePreparoUpdate,
  });
  return () => {
    socket.close();
    window.removeEventListener(PREPARO_UPDATED, refresh);
    bursts.cancel();
  };
}
