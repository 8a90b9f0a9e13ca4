import { useEffect } from 'react';
import { getCompanyId, getSessionIdentity } from '../../data/session/session.ts';
import { keptList } from '../kept-list.ts';
import type { useMenuAccess } from '../routing/menu-access.ts';
import { barMenus, type MobileMenu } from './mobile-menus.ts';

const lastPlaces = keptList<string>(() => `menu-do-celular:${getCompanyId()}:${getSessionIdentity().usuarioId}`);

/** While the rights are on their way the bar has the places of the last visit: a thumb hits what it aimed at. */
export function useBarMenus(access: ReturnType<typeof useMenuAccess>): MobileMenu[] {
  const menus = barMenus(access);
  const names = menus.map(({ name }) => name).join();
  useEffect(() => {
    if (!access.isLoading) lastPlaces.change(() => names.split(','));
  }, [access.isLoading, names]);

  const kept = access.isLoading ? lastPlaces.read() : [];
  return kept.length > 0 ? allMenus().filter(({ name }) => kept.includes(name)) : menus;
}

const allMenus = () => barMenus({ user: { papel: 'superadmin' }, menus: new Set(), permissoes: new Set() });
