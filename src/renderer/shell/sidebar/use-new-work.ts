/*
 * Gathers how much new work waits behind the delivery and kitchen menus, and how to dismiss the
 * notices of each. Delivery relies on its notifications alone; the kitchen also polls the pending
 * items, though only for users who have the Preparo menu. The result is keyed like the menu table,
 * so a menu without an entry here has no count.
 */
import { useQuery } from '@tanstack/react-query';
import { cozinhaPendentesQuery } from '../../comandas/preparo.ts';
import { isPreparationActive } from '../../comandas/preparo-record.ts';
import { useDeliveryNotification } from '../live/delivery-notifications.tsx';
import { usePreparoNotification } from '../live/preparo-notifications.tsx';
import type { MenuAccess } from '../routing/menu-access.ts';
import { normalizeMenuName } from '../routing/menu-table.ts';

const KITCHEN_POLL_MS = 5000;

interface NewWork {
  count: number;
  /** For when its screen is opened. */
  dismiss: () => void;
}

/** What waits behind the menus, by their keys. */
export function useNewWork({ menus }: MenuAccess): Partial<Record<string, NewWork>> {
  const { novosPedidos, dismissDeliveryNotifications } = useDeliveryNotification();
  const { novosItensPreparo, dismissPreparoNotifications } = usePreparoNotification();
  const { data: items = [] } = useQuery({
    ...cozinhaPendentesQuery(),
    enabled: menus.has(normalizeMenuName('Preparo')),
    refetchInterval: KITCHEN_POLL_MS,
    refetchIntervalInBackground: true,
    refetchOnMount: 'always',
    refetchOnWindowFocus: 'always',
    refetchOnReconnect: 'always',
  });
  const pending = items.filter(({ status_preparo }) => isPreparationActive(status_preparo)).length;

  // The kitchen shows the larger figure, not the sum: 3 pending and 2 notified give 3, while 0
  // pending and 2 notified give 2.
  return {
    delivery: { count: novosPedidos, dismiss: dismissDeliveryNotifications },
    cozinha: { count: Math.max(pending, novosItensPreparo), dismiss: dismissPreparoNotifications },
  };
}
