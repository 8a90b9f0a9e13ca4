import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { toastApiError } from '../../../data/api-error.ts';
import { queryClient } from '../../../data/query-client.ts';
import { getCompanyId } from '../../../data/session/session.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { toast } from '../../../shell/ui/toast.ts';
import {
  adicionarPermissao,
  permissoesDisponiveisQuery,
  permissoesDoColaboradorQuery,
  removerPermissao,
} from '../../colaboradores.ts';

/** A member's rights in the current company, as they were granted and as the switches stand. */
export function usePermissionSwitches(id: string) {
  const available = useQuery(permissoesDisponiveisQuery());
  const grantsQuery = permissoesDoColaboradorQuery(id);
  const grants = useQuery(grantsQuery);
  const granted = new Set(grants.data?.map(({ permissao_id }) => permissao_id));
  /** Only what was turned: rights that somebody else changes meanwhile show as they are. */
  const [turned, setTurned] = useState<ReadonlyMap<string, boolean>>(new Map());
  const saving = useSave();

  const isOn = (permissionId: string) => turned.get(permissionId) ?? granted.has(permissionId);

  function turn(permissionIds: readonly string[], on: boolean): void {
    setTurned((before) => new Map([...before, ...permissionIds.map((permissionId) => [permissionId, on] as const)]));
  }

  async function sendChanges(): Promise<void> {
    const company = getCompanyId();
    const changes = [...turned].filter(([permissionId, on]) => on !== granted.has(permissionId));
    const answers = await Promise.allSettled(
      changes.map(([permissionId, on]) => (on ? adicionarPermissao : removerPermissao)(id, company, permissionId)),
    );
    // The next difference counts from what is granted by now, also when a part was refused.
    await queryClient.invalidateQueries(grantsQuery);
    await queryClient.invalidateQueries({ queryKey: ['user-menus'] });
    const refused = answers.find((answer) => answer.status === 'rejected');
    if (refused) throw refused.reason;
    if (queryClient.getQueryState(grantsQuery.queryKey)?.status !== 'success') return;
    setTurned((now) => new Map([...now].filter(([permissionId, on]) => turned.get(permissionId) !== on)));
  }

  const save = () =>
    saving.run({
      write: sendChanges,
      success: 'Permissões atualizadas',
      failure: (error) => toastApiError(toast.error, error, 'Erro ao atualizar permissões.'),
    });

  return {
    /** Undefined until both lists have been read. */
    permissions: grants.data && available.data,
    hasFailed: available.isError || grants.isError,
    isFetching: available.isFetching || grants.isFetching,
    readAgain: () => Promise.all([available.refetch(), grants.refetch()]),
    isOn,
    turn,
    save,
    isSaving: saving.isSaving,
  };
}
