import { useQuery } from '@tanstack/react-query';
import type { PermissionCode } from '../data/session/permission-code.ts';
import { getStoredUser } from '../data/session/session.ts';
import { userMenusQuery } from '../data/session/user-menus.ts';
import { useCompanyId } from './use-company-id.ts';

/** An owner holds every permission; staff hold none until theirs have been read. */
export function usePermissions() {
  const user = getStoredUser();
  const isProprietario = user?.papel === 'proprietario' || user?.papel === 'superadmin';
  const query = userMenusQuery(user?.id ?? '', useCompanyId());
  const { data, isLoading } = useQuery(isProprietario ? { ...query, enabled: false } : query);
  return {
    temPermissao: (code: PermissionCode): boolean => isProprietario || Boolean(data?.permissoes.includes(code)),
    isProprietario,
    carregandoPermissoes: isLoading,
  };
}
