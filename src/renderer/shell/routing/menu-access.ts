import type { PermissionCode } from '../../data/session/permission-code.ts';
import { getStoredUser } from '../../data/session/session.ts';
import { useUserMenus } from '../use-user-menus.ts';
import { type MenuItem, normalizeMenuName } from './menu-table.ts';
import { isRouteOpen, type RouteVisitor } from './route-permissions.ts';

/** What decides which menus someone sees. */
export interface MenuAccess {
  user: RouteVisitor | null;
  /** Normalised names. */
  menus: ReadonlySet<string>;
  permissoes: ReadonlySet<PermissionCode>;
}

/** While the menus load, and when they can't be read, the role alone decides. */
export function useMenuAccess(): MenuAccess & { isLoading: boolean } {
  const { data, isPending } = useUserMenus();
  return {
    user: getStoredUser(),
    menus: new Set(data?.menus.map(normalizeMenuName).filter(Boolean)),
    permissoes: new Set(data?.permissoes),
    isLoading: isPending,
  };
}

export function isMenuVisible({ key, menu, allowedRoles }: MenuItem, { user, menus, permissoes }: MenuAccess): boolean {
  const papel = user?.papel ?? '';
  if (papel === 'superadmin' || key === 'config_conta') return true;
  if (key === 'config_empresa') return papel === 'proprietario' || permissoes.has('configuracoes:empresa');
  if (key === 'meus_recebimentos' && user?.liberar_carteira === false) return false;
  if (allowedRoles) return allowedRoles.includes(papel);
  if (papel === 'proprietario' && OWNERS_MENUS.includes(key)) return true;
  return menus.has(normalizeMenuName(menu));
}

/** The sidebar's group "Financeiro" makes no difference between roles, and its reports need no menu. */
export function isFinanceMenuVisible(item: MenuItem, access: MenuAccess): boolean {
  if (item.key === 'relatorios') return isRouteOpen(item.href, {}, (code) => access.permissoes.has(code));
  return access.menus.has(normalizeMenuName(item.menu));
}

/** Menus that an owner has without a grant. */
const OWNERS_MENUS = ['patrimonio', 'colaboradores'];
