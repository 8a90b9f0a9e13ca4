import { getStoredUser } from '../../data/session/session.ts';
import { usePermissions } from '../use-permissions.ts';
import { isRouteOpen } from './route-permissions.ts';

/** Tells whether a screen opens to the user, so that no button leads to one that stays closed. */
export function useMayOpen(): (path: string) => boolean {
  const user = getStoredUser();
  const { temPermissao } = usePermissions();
  return (path) => isRouteOpen(path, user, temPermissao);
}

/** Where a form leads back to: its list, unless the user may write without seeing that. */
export function useWayBackTo(list: string, otherwise = '/'): string {
  return useMayOpen()(list) ? list : otherwise;
}
