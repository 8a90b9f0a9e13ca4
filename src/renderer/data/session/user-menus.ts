import { queryOptions } from '@tanstack/react-query';
import type { OfflineIdentity } from '../../../ipc/auth-bridge.ts';
import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import { apiClient } from '../api-client.ts';
import { getDesktopBridge } from '../desktop-bridge.ts';
import { isServerRefusal } from '../network-failure.ts';
import type { PermissionCode } from './permission-code.ts';
import { getCompanyId, getStoredUser } from './session.ts';

export interface UserMenus {
  /** Menu names, such as "Comandas". */
  menus: string[];
  permissoes: PermissionCode[];
}

export const userMenusQuery = (userId: string, companyId: string) =>
  queryOptions({
    queryKey: ['user-menus', userId, companyId],
    queryFn: buscarMenusUsuario,
    enabled: userId !== '' && companyId !== '',
    staleTime: 5 * 60 * 1000,
    // Without them staff can open nothing, so a failed reading is soon repeated. A counter that stays in sight for days has no other
    // occasion to hear of a right that was taken away.
    refetchInterval: ({ state }) => (state.status === 'error' ? 10 * 1000 : 5 * 60 * 1000),
  });

/** What the user may see and do in the chosen company. While the server is away, what the host last knew of it. */
export async function buscarMenusUsuario(): Promise<UserMenus> {
  try {
    return (await apiClient.get<UserMenus>('auth/menus')).data;
  } catch (error) {
    const stored = isServerRefusal(error) ? undefined : await storedMenus().catch(() => undefined);
    if (!stored) throw error;
    return stored;
  }
}

/** The host holds them as the server last sent them. */
export function menusFromHost(bridge: TolvarinBridge, identity: OfflineIdentity): Promise<UserMenus> {
  return bridge.getUserMenus(identity) as Promise<UserMenus>;
}

async function storedMenus(): Promise<UserMenus | undefined> {
  const userId = getStoredUser()?.id;
  const companyId = getCompanyId();
  if (!userId || !companyId) return undefined;
  const bridge = getDesktopBridge();
  const stored = bridge && (await menusFromHost(bridge, { userId, companyId }));
  return stored?.menus.length || stored?.permissoes.length ? stored : undefined;
}
