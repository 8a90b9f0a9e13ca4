import { getStoredUser } from '../../data/session/session.ts';
import { usePermissions } from '../use-permissions.ts';
import { routeAccess } from './route-permissions.ts';

/** Tells whether a screen opens to the user, so that no button leads to one that stays closed. */
export function useMayOpen(): (path: string) => boolean {
  const user = getStoredUser();
  const { temPermissao } = usePermissions();
  return (path) => {
    const access = user ? routeAccess(path, user) : 'denied';
    return access === 'open' || (typeof access === 'object' && access.codes.some(temPermissao));
  };
}
