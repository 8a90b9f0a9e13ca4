import { useQuery } from '@tanstack/react-query';
import { usePermissions } from '../../shell/use-permissions.ts';
import { valesQuery } from '../comissoes.ts';

/**
 * The open advances of whoever gets a salary, and those that `kept` names. Of an empty id, or without the right to see them, there
 * are none.
 */
export function useOpenAdvances(colaborador_id: string, kept: readonly string[]) {
  const { temPermissao } = usePermissions();
  const enabled = colaborador_id !== '' && temPermissao('colaboradores:listar');
  const query = useQuery({ ...valesQuery({ colaborador_id }), enabled });
  const advances = (query.data ?? []).filter(({ id, status }) => status === 'ativo' || kept.includes(id));
  return { query, advances, isAwaited: enabled && (!query.isSuccess || query.isFetching) };
}
