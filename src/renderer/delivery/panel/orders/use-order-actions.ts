import type { QueryKey } from '@tanstack/react-query';
import { useState } from 'react';
import { changeDishes } from '../../../comandas/kitchen/change-dishes.ts';
import { cozinhaBoardKey, cozinhaHistoricoKey, cozinhaPendentesKey } from '../../../comandas/preparo.ts';
import { apiErrorMessage } from '../../../data/api-error.ts';
import { queryClient } from '../../../data/query-client.ts';
import { autoPrintDeliveryOrder } from '../../../printing/automatic/auto-print-delivery-order.ts';
import { refreshCaixa } from '../../../sale/register/refresh-caixa.ts';
import { useCaixaGuard } from '../../../sale/register/use-caixa-guard.tsx';
import { refreshAfterSale } from '../../../sales/refresh-after-sale.ts';
import { cancelarPedidoIfood } from '../../../settings/ifood/integracao-ifood.ts';
import type { MotivoCancelamentoIfood } from '../../../settings/ifood/integracao-ifood-record.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { useDeliveryNotification } from '../../../shell/live/delivery-notifications.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import { useIsMounted } from '../../../shell/use-is-mounted.ts';
import { type DeliveryOrder, type DeliveryOrderStatus, deliveryPedidosKey } from '../../pedido-delivery-record.ts';
import { deliveryPedidosApi, stepFailure, UnansweredStep } from '../../pedidos-delivery.ts';
import { isIfoodOrder } from '../ifood/ifood-order-rules.ts';
import type { OrderStep } from './order-status-rules.ts';
import { useCancelledOrders } from './use-cancelled-orders.ts';

export type OrderActions = ReturnType<typeof useOrderActions>;

export interface ActionNews {
  title: string;
  text: string;
}

interface ActionFailure extends ActionNews {
  /** Nobody knows yet whether the step was taken. */
  isUnanswered?: boolean;
}

/** What runs, whichever order it is for: one order is moved at a time. */
export type RunningAction = 'accept' | 'refuse' | 'status';

interface Move {
  kind: RunningAction;
  /** What the order comes to. */
  status: DeliveryOrderStatus;
  write: () => Promise<unknown>;
  success: ActionNews;
  failure: ActionNews;
  /** What else to do when the server may have taken the step although it didn't answer. */
  ifUnanswered?: string;
  /** Besides the lists of orders. */
  refresh?: readonly QueryKey[];
}

/** Moves orders. Each action keeps the order that was on the screen when its button was pressed. */
export function useOrderActions() {
  const saving = useSave();
  const isMounted = useIsMounted();
  const { dismissPedidoSom } = useDeliveryNotification();
  const { ensureCaixaAberto, checkingStatus, caixaGuardModal } = useCaixaGuard();
  const [kind, setKind] = useState<RunningAction>('status');
  const [refused, setRefused] = useState<DeliveryOrder | null>(null);
  const [cancelled, setCancelled] = useState<DeliveryOrder | null>(null);
  const [success, setSuccess] = useState<ActionNews | null>(null);
  const [failure, setFailure] = useState<ActionFailure | null>(null);
  const cancelling = useCancelledOrders();

  function move(pedido: DeliveryOrder, { write, refresh = [], ...change }: Move): Promise<boolean> {
    setKind(change.kind);
    return saving.run({
      async write() {
        const carryOut = () => write().catch((error) => passIfMoved(pedido, change.status, error));
        await (change.kind === 'refuse' ? changeDishes([{ delivery_pedido_id: pedido.id }], carryOut) : carryOut());
        await showStatus(pedido.id, change.status);
        dismissPedidoSom(pedido.id);
      },
      refresh: [deliveryPedidosKey, ...refresh],
      failure(error) {
        const isUnanswered = error instanceof UnansweredStep;
        const reason = apiErrorMessage(error, change.failure.text);
        const text = isUnanswered && change.ifUnanswered ? `${reason} ${change.ifUnanswered}` : reason;
        if (isMounted.current) setFailure({ title: change.failure.title, text, isUnanswered });
        else toast.error(change.failure.title, text);
      },
      onSaved() {
        setRefused(null);
        setCancelled(null);
        setSuccess(change.success);
      },
    });
  }

  async function accept(pedido: DeliveryOrder) {
    const isAccepted = await move(pedido, {
      kind: 'accept',
      status: 'aceito',
      write: () => deliveryPedidosApi.aceitarPedido(pedido.id),
      success: { title: 'Pedido Aceito!', text: `Pedido #${pedido.numero_pedido} foi aceito com sucesso.` },
      failure: { title: 'Erro ao Aceitar', text: 'Erro ao aceitar pedido' },
      ifUnanswered: 'Se ele já estiver aceito, imprima-o por aqui.',
      refresh: [cozinhaBoardKey, cozinhaPendentesKey],
    });
    // What doesn't come out can be printed by hand.
    if (isAccepted) void autoPrintDeliveryOrder(pedido).catch(() => undefined);
  }

  function refuse(pedido: DeliveryOrder, motivo: string) {
    void move(pedido, {
      kind: 'refuse',
      status: 'recusado',
      write: () => deliveryPedidosApi.recusarPedido(pedido.id, motivo),
      success: { title: 'Pedido Recusado!', text: `Pedido #${pedido.numero_pedido} foi recusado com sucesso.` },
      failure: { title: 'Erro ao Recusar', text: 'Erro ao recusar pedido' },
      refresh: [cozinhaBoardKey, cozinhaPendentesKey],
    });
  }

  async function cancelAtIfood(pedido: DeliveryOrder, motivo: MotivoCancelamentoIfood) {
    cancelling.add(pedido.id);
    const isCancelled = await move(pedido, {
      kind: 'refuse',
      status: 'cancelado',
      write: () =>
        cancelarPedidoIfood(pedido.id, motivo).catch((error) => {
          throw stepFailure(error, 'Erro ao cancelar pedido no iFood');
        }),
      success: { title: 'Pedido Cancelado', text: `Pedido #${pedido.numero_pedido} foi cancelado no iFood.` },
      failure: { title: 'Erro ao Cancelar', text: 'Erro ao cancelar pedido no iFood' },
      refresh: [cozinhaBoardKey, cozinhaPendentesKey],
    });
    if (!isCancelled) cancelling.delete(pedido.id);
  }

  function changeStatus(pedido: DeliveryOrder, status: Exclude<OrderStep['status'], 'aceito'>) {
    return move(pedido, {
      kind: 'status',
      status,
      write: () => deliveryPedidosApi.atualizarStatusPedido(pedido.id, status),
      success: {
        title: `Pedido ${statusTitles[status]}`,
        text: `Pedido #${pedido.numero_pedido} foi atualizado com sucesso.`,
      },
      failure: { title: 'Erro ao Atualizar', text: 'Erro ao atualizar status' },
      refresh: [cozinhaBoardKey, cozinhaHistoricoKey, cozinhaPendentesKey],
    });
  }

  /** The sale that the server makes of it needs an open register. */
  async function handOver(pedido: DeliveryOrder) {
    await ensureCaixaAberto(() => changeStatus(pedido, 'entregue'));
    // After a failure too: the server may have sold it.
    refreshAfterSale();
    void refreshCaixa();
  }

  return {
    running: saving.isSaving ? kind : checkingStatus ? 'status' : null,
    take(pedido: DeliveryOrder, { status }: OrderStep) {
      if (status === 'aceito') void accept(pedido);
      else if (status === 'entregue') void handOver(pedido);
      else void changeStatus(pedido, status);
    },
    /** Asks why first. */
    turnDown: (pedido: DeliveryOrder) => (isIfoodOrder(pedido) ? setCancelled(pedido) : setRefused(pedido)),
    refused,
    refuse,
    keepRefused: () => setRefused(null),
    cancelled,
    cancelAtIfood,
    keepCancelled: () => setCancelled(null),
    success,
    closeSuccess: () => setSuccess(null),
    failure,
    tellReasonsFailure() {
      setCancelled(null);
      setFailure({
        title: 'Erro ao buscar motivos',
        text: 'Não foi possível carregar os motivos de cancelamento do iFood.',
      });
    },
    closeFailure: () => setFailure(null),
    caixaGuardModal,
  } as const;
}

const statusTitles = { preparando: 'Em Preparo', saiu_entrega: 'Saiu para Entrega', entregue: 'Entregue' };

/** The server may have moved the order although its answer was lost, now or at an earlier try. */
async function passIfMoved({ id }: DeliveryOrder, status: DeliveryOrderStatus, error: unknown): Promise<void> {
  const now = await deliveryPedidosApi.buscarPedidoPorId(id).catch(() => undefined);
  if (now?.status !== status) throw error;
}

/** A refresh that began before the change would bring the old status back. */
async function showStatus(id: string, status: DeliveryOrderStatus): Promise<void> {
  await queryClient.cancelQueries({ queryKey: deliveryPedidosKey });
  queryClient.setQueriesData<DeliveryOrder[]>({ queryKey: deliveryPedidosKey }, (orders) =>
    orders?.map((pedido) => (pedido.id === id ? { ...pedido, status } : pedido)),
  );
}
