import { useOfflineMode } from '../data/offline-mode.ts';
import { searchKey } from '../data/search-text.ts';
import { getStoredUser, type StoredUser } from '../data/session/session.ts';
import { useUserMenus } from '../shell/use-user-menus.ts';
import type { SaleInProgress } from './sale-in-progress.ts';

export const NEEDS_SELLING_RIGHT = 'Para vender, peça ao proprietário acesso a "Vender".';

/** Whether the user has the menu by which "Vender" is granted. Others leave pre-sales at the counter for the cashier. */
export function useSellingRight(): boolean {
  const menus = useUserMenus().data?.menus;
  return maySell(getStoredUser(), menus, useOfflineMode());
}

/** What can't be read forbids nothing. Without the server a station answers no menus for a user whose rights it doesn't know. */
export function maySell(
  user: Pick<StoredUser, 'papel'> | null,
  menus: readonly string[] | undefined,
  isOffline: boolean,
): boolean {
  if (user?.papel !== 'colaborador' || !menus || (isOffline && menus.length === 0)) return true;
  return menus.some((menu) => searchKey(menu) === 'vendas');
}

/** Whoever writes quotes and service orders may bill them. */
export function isBilling({ orcamentoId, os }: Pick<SaleInProgress, 'orcamentoId' | 'os'>): boolean {
  return Boolean(orcamentoId || os);
}
