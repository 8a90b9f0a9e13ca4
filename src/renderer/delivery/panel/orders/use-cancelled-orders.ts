import { useEffect, useState } from 'react';
import { queryClient } from '../../../data/query-client.ts';
import { toast } from '../../../shell/ui/toast.ts';
import { useCompanyId } from '../../../shell/use-company-id.ts';
import { type DeliveryOrder, type DeliveryOrderStatus, deliveryPedidosKey } from '../../pedido-delivery-record.ts';
import { watchOrderLists } from '../../pedidos-delivery.ts';
import { isIfoodOrder } from '../ifood/ifood-order-rules.ts';
import { panelStatus } from './order-status-rules.ts';

/**
 * Tells of orders that are cancelled elsewhere while the shop makes them: a kitchen that works from paper would cook on. Whoever
 * cancels one on this page adds its id to the answered set first.
 */
export function useCancelledOrders(): Set<string> {
  const companyId = useCompanyId();
  const [cancelledHere] = useState(() => new Set<string>());
  useEffect(() => {
    const known = new Map<string, DeliveryOrderStatus>();
    function take(orders: readonly DeliveryOrder[]) {
      for (const pedido of cancelledMeanwhile(known, orders)) if (!cancelledHere.has(pedido.id)) tellKitchen(pedido);
    }
    for (const [, orders = []] of queryClient.getQueriesData<DeliveryOrder[]>({ queryKey: deliveryPedidosKey })) {
      take(orders);
    }
    return watchOrderLists(take);
  }, [companyId, cancelledHere]);
  return cancelledHere;
}

/** Those that were accepted or being made when a list last brought them, which `known` keeps. */
export function cancelledMeanwhile(
  known: Map<string, DeliveryOrderStatus>,
  orders: readonly DeliveryOrder[],
): DeliveryOrder[] {
  const cancelled = orders.filter(({ id, status }) => {
    const before = panelStatus(known.get(id) ?? status);
    return status === 'cancelado' && (before === 'aceito' || before === 'preparando');
  });
  for (const { id, status } of orders) known.set(id, status);
  return cancelled;
}

function tellKitchen(pedido: DeliveryOrder): void {
  const where = isIfoodOrder(pedido) ? ' no iFood' : '';
  toast.lastingWarning(`O pedido #${pedido.numero_pedido} foi cancelado${where}.`, 'Avise quem prepara.');
}
