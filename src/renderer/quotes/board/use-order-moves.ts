import { toastApiError } from '../../data/api-error.ts';
import { queryClient } from '../../data/query-client.ts';
import { useInstantChange } from '../../shell/form/use-instant-change.ts';
import { toast } from '../../shell/ui/toast.ts';
import { withStatus } from './board-rules.ts';
import type { Pedido, StatusPedido } from './pedido-record.ts';
import {
  changeListedPedidos,
  pedidosKey,
  reorderOrderStatuses,
  statusPedidosKey,
  statusPedidosQuery,
  updatePedido,
} from './pedidos.ts';

/** What is dragged on the board: pedidos into another status, and the columns themselves. */
export function useOrderMoves() {
  const changePedido = useInstantChange(pedidosKey);
  const changeColumns = useInstantChange(statusPedidosKey);

  function moveOrderToStatus(pedido: Pedido, status: StatusPedido) {
    const { id, status_id, status: name, status_descricao, status_codigo } = pedido;
    if (status_id === status.id) return;
    if (status_codigo === 'finalizado') {
      toast.error('Status bloqueado', 'Pedido finalizado não pode ser movido para outro status.');
      return;
    }
    if (status_codigo === 'cancelado') {
      toast.error('Status bloqueado', 'Pedido cancelado não pode ser movido.');
      return;
    }
    const before = { status_id, status: name, status_descricao, status_codigo };
    void changePedido({
      id,
      show: () => changeListedPedidos((one) => (one.id === id ? withStatus(one, status) : one)),
      undo: () => changeListedPedidos((one) => (one.id === id ? { ...one, ...before } : one)),
      write: () => updatePedido(id, { status_id: status.id }),
      onSaved: () => toast.success('Status atualizado', 'Pedido movido com sucesso.'),
      onFailed: (error) => toastApiError(toast.error, error, 'Erro ao mover', 'Não foi possível atualizar o status.'),
    });
  }

  function reorderColumns(ids: readonly string[]) {
    const { queryKey } = statusPedidosQuery();
    const before = queryClient.getQueryData(queryKey);
    const place = (id: string) => ids.indexOf(id) + 1;
    void changeColumns({
      id: 'ordem',
      show: () =>
        queryClient.setQueryData(queryKey, (statuses) =>
          statuses?.map((status) => ({ ...status, ordem: place(status.id) || status.ordem })),
        ),
      undo: () => queryClient.setQueryData(queryKey, before),
      write: () => reorderOrderStatuses(ids),
      onFailed: (error) =>
        toastApiError(toast.error, error, 'Erro ao mover', 'Não foi possível salvar a ordem das colunas.'),
    });
  }

  return { moveOrderToStatus, reorderColumns };
}
