/*
 * Supplies what can be done to staff members from the list: block or unblock, open, and delete one
 * or many. Blocking goes through instant switches keyed by member id, while both kinds of deletion
 * share one routine that knows the selection. Either way the staff query is invalidated through
 * the same refresh, so the list is read again from the server.
 */
import { Settings, Trash2 } from 'lucide-react';
import { toastApiError } from '../../../data/api-error.ts';
import { queryClient } from '../../../data/query-client.ts';
import { BookedNotice } from '../../../scheduling/booked-notice.tsx';
import { useInstantSwitches } from '../../../shell/form/use-instant-switches.ts';
import type { Action } from '../../../shell/page/action.tsx';
import { useDeletion } from '../../../shell/page/use-deletion.ts';
import type { RowSelection } from '../../../shell/page/use-selection.ts';
import { toast } from '../../../shell/ui/toast.ts';
import type { Colaborador } from '../../colaborador-record.ts';
import { atualizarColaborador, colaboradoresQuery, excluirColaborador } from '../../colaboradores.ts';

/**
 * Taken from the hook's own result, so the type that cards and columns use can't drift away from
 * it.
 */
export type StaffBlocking = ReturnType<typeof useStaffActions>['blocking'];

export function useStaffActions(selection: RowSelection<Colaborador>, open: (id: string) => void) {
  const switches = useInstantSwitches();
  const refresh = () => queryClient.invalidateQueries(colaboradoresQuery());
  // Handed the selection as well as the refresh, because deleted members may be among the selected
  // rows.
  const deleteRows = useDeletion<Colaborador>({
    remove: ({ id }) => excluirColaborador(id),
    refresh,
    selection,
  });
  const count = selection.rows.length;

  const blocking = {
    // A missing bloqueado counts as not blocked. The saved value is passed along with the id, and
    // the switch's position is what callers see.
    isBlocked: ({ id, bloqueado = false }: Colaborador) => switches.position(id, bloqueado),
    setBlocked: ({ id }: Colaborador, bloqueado: boolean) =>
      switches.turn(id, bloqueado, {
        // Sends bloqueado alone, leaving the member's other fields out of the update.
        write: () => atualizarColaborador(id, { bloqueado }),
        success: 'Status atualizado',
        failure: (error) => toastApiError(toast.error, error, 'Erro', 'Não foi possível atualizar status.'),
        refresh,
      }),
  };

  // A function, because its texts and its notice of bookings depend on the member; the bulk action
  // below is built anew on each render from the current selection.
  const ofRow = (colaborador: Colaborador): Action[] => [
    { label: 'Configurações', icon: Settings, run: () => open(colaborador.id) },
    {
      label: 'Excluir',
      icon: Trash2,
      danger: true,
      confirm: {
        title: 'Confirmar exclusão',
        description: (
          <>
            <p>Deseja remover o colaborador "{colaborador.nome}"?</p>
            <BookedNotice members={[colaborador.id]} />
          </>
        ),
      },
      // A single member goes through the bulk routine as a list of one.
      run: () =>
        deleteRows([colaborador], {
          success: ['Colaborador removido', 'Remoção bem-sucedida.'],
          fallback: 'Não foi possível remover.',
        }),
    },
  ];

  // The count in the label, the question and the notice of bookings all read the same selection,
  // so what is confirmed is what gets deleted.
  const ofSelection: Action[] = [
    {
      label: `Excluir ${count}`,
      icon: Trash2,
      danger: true,
      confirm: {
        title: 'Excluir colaboradores',
        description: (
          <>
            <p>
              Deseja excluir {count} {count === 1 ? 'colaborador' : 'colaboradores'}? Esta ação não pode ser desfeita.
            </p>
            <BookedNotice members={selection.rows.map(({ id }) => id)} />
          </>
        ),
        confirmText: 'Excluir',
      },
      run: () =>
        deleteRows(selection.rows, { success: 'Colaboradores removidos', fallback: 'Não foi possível remover.' }),
    },
  ];

  return { blocking, ofRow, ofSelection };
}
