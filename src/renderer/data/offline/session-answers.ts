import { getSessionIdentity, getStoredUser, type StoredUser } from '../session.ts';
import type { UserMenus } from '../user-menus.ts';
import type { OfflineHandler, OfflineParams } from './offline-handler.ts';

export function buscarUsuarioAutenticadoOffline(): StoredUser | null {
  return getStoredUser();
}

export const buscarMenusUsuarioOffline: OfflineHandler<OfflineParams, UserMenus> = (bridge, companyId) => {
  const userId = getSessionIdentity().loggedUserId;
  return userId ? bridge.getUserMenus({ userId, companyId }) : { menus: [], permissoes: [] };
};
