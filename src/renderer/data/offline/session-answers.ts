import { getSessionIdentity, getStoredUser, type StoredUser } from '../session/session.ts';
import { menusFromHost, type UserMenus } from '../session/user-menus.ts';
import type { OfflineHandler, OfflineParams } from './offline-handler.ts';

export function buscarUsuarioAutenticadoOffline(): StoredUser | null {
  return getStoredUser();
}

export const buscarMenusUsuarioOffline: OfflineHandler<OfflineParams, UserMenus> = (bridge, companyId) => {
  const userId = getSessionIdentity().loggedUserId;
  return userId ? menusFromHost(bridge, { userId, companyId }) : { menus: [], permissoes: [] };
};
