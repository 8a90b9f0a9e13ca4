import { createContext, type ReactNode, use, useCallback, useEffect, useEffectEvent, useMemo, useState } from 'react';
import { cozinhaBoardKey, cozinhaPendentesKey, listarItensPreparo } from '../../comandas/preparo.ts';
import { isPreparationActive, type PreparationMessage } from '../../comandas/preparo-record.ts';
import { connections } from '../../data/client-connections.ts';
import { queryClient } from '../../data/query-client.ts';
import { useCompanyId } from '../use-company-id.ts';
import { useMobileViewport } from '../use-mobile-viewport.ts';
import { BurstTimers } from './burst-timers.ts';
import { playNotificationSound } from './notification-sound.ts';
import { connectPreparoSocket } from './preparo-channel.ts';

export const KITCHEN_ORDER_SOUND = 'novo_cozinha_pedido.m4a';

interface PreparoNotification {
  /** Items that wait for the kitchen or the bar. */
  novosItensPreparo: number;
  dismissPreparoNotifications: () => void;
}

const PreparoNotificationContext = createContext<PreparoNotification | null>(null);

export function usePreparoNotification(): PreparoNotification {
  const notification = use(PreparoNotificationContext);
  if (!notification) throw new Error('usePreparoNotification must be used within PreparoNotificationProvider');
  return notification;
}

/** Counts the kitchen's new work on every screen, with a chime for what comes in. Phones stay silent. */
export function PreparoNotificationProvider({ children }: { children: ReactNode }) {
  const [novosItensPreparo, setNovosItensPreparo] = useState(0);
  const companyId = useCompanyId();
  const isPhone = useMobileViewport();

  const receiveItems = useEffectEvent((count: number) => {
    refreshKitchen();
    if (count === 0) return;
    setNovosItensPreparo((known) => known + count);
    if (!isPhone) playNotificationSound(KITCHEN_ORDER_SOUND);
  });

  useEffect(() => {
    let isCurrent = true;
    const recount = async () => {
      const count = companyId ? await countActiveItems() : 0;
      if (isCurrent) setNovosItensPreparo(count);
    };
    void recount();

    const bursts = new BurstTimers();
    const catchUp = () =>
      bursts.run('itens', () => {
        refreshKitchen();
        void recount();
      });
    const socket = connectPreparoSocket({
      onReopen: () => {
        catchUp();
        keepNews();
      },
      onMessage: keepNews,
      onNovoItem: ({ status_preparo }) => receiveItems(isPreparationActive(status_preparo) ? 1 : 0),
      onNovoLote: ({ itens }) => receiveItems(itens?.length ?? 0),
      onItemAtualizado: catchUp,
    });
    return () => {
      isCurrent = false;
      bursts.cancel();
      socket.close();
    };
  }, [companyId]);

  const dismissPreparoNotifications = useCallback(() => setNovosItensPreparo(0), []);
  const notification = useMemo(
    () => ({ novosItensPreparo, dismissPreparoNotifications }),
    [novosItensPreparo, dismissPreparoNotifications],
  );
  return <PreparoNotificationContext value={notification}>{children}</PreparoNotificationContext>;
}

async function countActiveItems(): Promise<number> {
  try {
    const items = await listarItensPreparo({ board: true });
    return items.filter(({ status_preparo }) => isPreparationActive(status_preparo)).length;
  } catch {
    return 0;
  }
}

/** For the time when the line is gone. Where it fails, the next synchronisation brings the same. */
function keepNews(message?: PreparationMessage): void {
  connections.keepPreparationNews?.(message).catch(() => undefined);
}

function refreshKitchen(): void {
  for (const queryKey of [cozinhaBoardKey, cozinhaPendentesKey]) void queryClient.invalidateQueries({ queryKey });
}
