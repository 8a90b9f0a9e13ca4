import { useQuery } from '@tanstack/react-query';
import { queryClient } from '../../data/query-client.ts';
import { usePermissions } from '../../shell/use-permissions.ts';
import type { ValeColaborador } from '../comissao-record.ts';
import { valesQuery } from '../comissoes.ts';

/**
 * The open advances of whoever gets a salary, and those that `kept` names. Of an empty id, or without the right to see them, there
 * are none.
 */
export function useOpenAdvances(colaborador_id: string, kept: readonly string[]) {
  const { temPermissao } = usePermissions();
  const enabled = colaborador_id !== '' && temPermissao('colaboradores:listar');
  const query = useQuery({ ...valesQuery({ colaborador_id }), enabled });
  return { query, advances: openOnes(query.data, kept), isAwaited: enabled && (!query.isSuccess || query.isFetching) };
}

export async function readOpenAdvances(colaborador_id: string): Promise<ValeColaborador[]> {
  return openOnes(await queryClient.fetchQuery({ ...valesQuery({ colaborador_id }), staleTime: 0 }));
}

function openOnes(vales: readonly ValeColaborador[] = [], kept: readonly string[] = []): ValeColaborador[] {
  return vales.filter(({ id, status }) => status === 'ativo' || kept.includes(id));
}
