import { useQuery } from '@tanstack/react-query';
import { useBackendStatus } from '../../data/backend-status.ts';
import { getStoredUser } from '../../data/session/session.ts';
import { userMenusQuery } from '../../data/session/user-menus.ts';
import { useCompanyId } from '../use-company-id.ts';
import { isMenuVisible, type MenuAccess, menuAccess } from './menu-access.ts';
import { type MenuItem, menusForSection } from './menu-table.ts';
import { isMenuBlockedOffline } from './offline-availability.ts';

/** Where staff begin who may not sell. Undefined for all others, and while that isn't known. */
export function useStartMenu(): MenuItem | undefined {
  const user = getStoredUser();
  const { isBackendOnline } = useBackendStatus();
  const { data } = useQuery(userMenusQuery(user?.id ?? '', useCompanyId()));
  const start = data && user?.papel === 'colaborador' ? startMenu(menuAccess(user, data)) : undefined;
  return isMenuBlockedOffline(start?.key, isBackendOnline) ? undefined : start;
}

/** Who has work of their own begins with it, others with a registry. */
export function startMenu(access: MenuAccess): MenuItem | undefined {
  const granted = menusForSection('main', 'desktop').filter((item) => item.menu && isMenuVisible(item, access));
  if (granted.some(({ key }) => key === 'vender')) return undefined;
  return granted.find(({ key }) => !REGISTRIES.includes(key)) ?? granted[0];
}

const REGISTRIES = ['clientes', 'produtos', 'catalogo', 'lembretes', 'patrimonio', 'servicos'];
