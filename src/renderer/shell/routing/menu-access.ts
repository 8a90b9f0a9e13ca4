import type { PermissionCode } from '../../data/session/permission-code.ts';
import { getStoredUser, type StoredUser } from '../../data/session/session.ts';
import { useUserMenus } from '../use-user-menus.ts';
import { type MenuItem, normalizeMenuName } from './menu-table.ts';

/** What decides which menus someone sees. */
export interface MenuAccess {
  user: Pick<StoredUser, 'papel' | 'liberar_carteira'> | null;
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

/** The sidebar's group "Financeiro" makes no difference between roles, and its reports open by permission. */
export function isFinanceMenuVisible({ key, menu }: MenuItem, { menus, permissoes }: MenuAccess): boolean {
  if (key === 'relatorios') return FINANCE_REPORT_PERMISSIONS.some((code) => permissoes.has(code));
  return menus.has(normalizeMenuName(menu));
}

/** Menus that an owner has without a grant. */
const OWNERS_MENUS = ['patrimonio', 'colaboradores'];

const FINANCE_REPORT_PERMISSIONS: readonly PermissionCode[] = [
  'dashboard:overview',
  'relatorios:analise_operacional',
  'relatorios:todos_responsaveis',
];
