import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../api-client.ts';
import { getDesktopBridge } from '../desktop-bridge.ts';
import { isServerRefusal } from '../network-failure.ts';
import { getCompanyId, getStoredUser } from './session.ts';

export interface UserMenus {
  /** Menu names, such as "Comandas". */
  menus: string[];
  /** Permission codes, such as "comandas:fechar". */
  permissoes: string[];
}

export const userMenusQuery = (userId: string, companyId: string) =>
  queryOptions({
    queryKey: ['user-menus', userId, companyId],
    queryFn: buscarMenusUsuario,
    enabled: userId !== '' && companyId !== '',
    staleTime: 5 * 60 * 1000,
    // Without them staff can open nothing, so a failed reading is repeated until it succeeds.
    refetchInterval: ({ state }) => state.status === 'error' && 10 * 1000,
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

async function storedMenus(): Promise<UserMenus | undefined> {
  const userId = getStoredUser()?.id;
  const companyId = getCompanyId();
  if (!userId || !companyId) return undefined;
  const stored = await getDesktopBridge()?.getUserMenus({ userId, companyId });
  return stored?.menus.length || stored?.permissoes.length ? stored : undefined;
}
