import { usePermissions } from '../shell/use-permissions.ts';
import { signedInStaffId } from './signed-in-staff.ts';

/** The signed-in member of staff who gets no comandas but their own; null for whoever gets everyone's. */
export function useOwnComandasOnly(): string | null {
  const { temPermissao } = usePermissions();
  return temPermissao('agendamentos:visualizar_comandas_outros') ? null : signedInStaffId();
}
