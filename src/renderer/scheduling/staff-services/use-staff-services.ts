/*
 * Joins two reads, the catalogue for the search text and one collaborator's assignments, into an
 * assigned and an available list. Turning a service notes the wanted position, saves it and hands
 * refreshStaffServices to the save, so the lists follow the server's answer.
 */
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { toastApiError } from '../../data/api-error.ts';
import { queryClient } from '../../data/query-client.ts';
import type { Servico } from '../../products/servico-record.ts';
import { servicosKey, servicosQuery } from '../../products/servicos.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { toast } from '../../shell/ui/toast.ts';
import {
  atribuirServicoColaborador,
  colaboradoresAgendaKey,
  removerServicoColaborador,
  servicosColaboradorKey,
  servicosColaboradorQuery,
} from '../colaboradores-agenda.ts';

/** The company's services, those that a member of staff performs and the others. */
export function useStaffServices(colaboradorId: string, search: string) {
  const assignments = useQuery({ ...servicosColaboradorQuery(colaboradorId), refetchOnMount: 'always' });
  // While a new search is read the former result stays as data, so the lists do not fall back to
  // loading at each change of the text.
  const catalogue = useQuery({
    ...servicosQuery(search),
    refetchOnMount: 'always',
    placeholderData: keepPreviousData,
  });
  const saving = useSave();
  const [turning, setTurning] = useState<{ id: string; isOn: boolean } | null>(null);

  // A failed refetch over data already held does not count, and the lists stay on screen. Retrying
  // asks only the reads that failed with nothing to show.
  const failed = [assignments, catalogue].filter(({ isError, data }) => isError && !data);
  const assignedIds = new Set(assignments.data?.filter(({ atribuido }) => atribuido).map(({ id }) => String(id)));
  const isAssigned = ({ id }: Servico) => assignedIds.has(String(id));
  // Both reads are needed: from the catalogue alone, every service would look unassigned.
  const isRead = Boolean(assignments.data && catalogue.data);

  return {
    assigned: isRead ? catalogue.data?.filter(isAssigned) : undefined,
    available: isRead ? catalogue.data?.filter((servico) => !isAssigned(servico)) : undefined,
    isFetching: assignments.isFetching || catalogue.isFetching,
    retry: failed.length > 0 ? () => failed.forEach((query) => void query.refetch()) : null,
    isSaving: saving.isSaving,
    // During a save the pressed switch shows the wanted position. Afterwards it follows the
    // assignments again, so a refused change goes back by itself.
    isOn: (servico: Servico) => (saving.isSaving && turning?.id === servico.id ? turning.isOn : isAssigned(servico)),

    turn({ id }: Servico, isOn: boolean): void {
      setTurning({ id, isOn });
      void saving.run({
        write: () =>
          isOn
            ? atribuirServicoColaborador({ colaborador_id: colaboradorId, servico_id: id })
            : removerServicoColaborador(colaboradorId, id),
        success: ['Serviço atualizado', 'O serviço foi atualizado com sucesso.'],
        failure: (error) => toastApiError(toast.error, error, 'Erro', 'Não foi possível atualizar o serviço.'),
        refresh: refreshStaffServices,
      });
    },
  };
}

export function refreshStaffServices(): Promise<unknown> {
  const keys = [servicosColaboradorKey, servicosKey, colaboradoresAgendaKey];
  return Promise.all(keys.map((queryKey) => queryClient.invalidateQueries({ queryKey })));
}
