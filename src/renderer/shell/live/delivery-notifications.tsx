import { createContext, type ReactNode, use, useCallback, useEffect, useEffectEvent, useMemo, useState } from 'react';
import { useLocation } from 'wouter';
import { queryClient } from '../../data/query-client.ts';
import {
  deliveryConfiguracoesKey,
  deliveryPedidosApi,
  deliveryPedidosKey,
  marcarPedidosVisualizados,
} from '../../delivery/pedidos-delivery.ts';
import { comparablePath } from '../routing/route-path.ts';
import { useCompanyId } from '../use-company-id.ts';
import { connectDeliveryOrdersSocket } from './delivery-channel.ts';
import type { SocketMessage } from './live-socket.ts';
import { playNotificationSound, stopNotificationLoop } from './notification-sound.ts';

interface DeliveryNotification {
  /** New orders that nobody has seen. */
  novosPedidos: number;
  /** Orders for which the alarm rings, by their ids. */
  pedidosComSom: ReadonlySet<string>;
  /** Someone has seen them all. */
  dismissDeliveryNotifications: () => Promise<void>;
  /** Someone takes care of this order. */
  dismissPedidoSom: (id: string) => void;
}

const DeliveryNotificationContext = createContext<DeliveryNotification | null>(null);

export function useDeliveryNotification(): DeliveryNotification {
  const notification = use(DeliveryNotificationContext);
  if (!notification) throw new Error('useDeliveryNotification must be used within DeliveryNotificationProvider');
  return notification;
}

/** Counts new delivery orders on every screen, and rings until someone has taken care of each. */
export function DeliveryNotificationProvider({ children }: { children: ReactNode }) {
  const [novosPedidos, setNovosPedidos] = useState(0);
  const [pedidosComSom, setPedidosComSom] = useState<ReadonlySet<string>>(noOrders);
  const isOnDeliveryPage = comparablePath(useLocation()[0]) === '/delivery';
  const companyId = useCompanyId();

  useEffect(() => {
    if (pedidosComSom.size > 0) playNotificationSound('pedido-novo.mp3', true);
    else stopNotificationLoop();
  }, [pedidosComSom]);
  useEffect(() => stopNotificationLoop, []);

  useEffect(() => {
    if (isOnDeliveryPage) void marcarPedidosVisualizados().then(() => setNovosPedidos(0));
  }, [isOnDeliveryPage]);

  const receiveOrder = useEffectEvent(({ dados }: SocketMessage) => {
    refreshOrders();
    const id = dados?.id ? String(dados.id) : null;
    setPedidosComSom((ringing) => new Set(ringing).add(id ?? `__sem_id_${Date.now()}__`));
    if (!isOnDeliveryPage) setNovosPedidos((count) => count + 1);
    if (id && String(dados?.status).toLowerCase() === 'aceito') void printAcceptedOrder(id);
  });

  // The channel stays open from page to page: an order that came while it reconnects would never ring.
  useEffect(() => {
    const socket = connectDeliveryOrdersSocket({
      onReopen: refreshOrders,
      onNewPedido: receiveOrder,
      onPedidoAtualizado: refreshOrders,
      onStatusMudou: refreshOrders,
      onConfiguracaoMudou: () => queryClient.invalidateQueries({ queryKey: deliveryConfiguracoesKey }),
      onNotificacoesAtualizadas: ({ dados }) => {
        const unseen = Number(dados?.quantidade) || 0;
        setNovosPedidos(unseen);
        if (unseen <= 0) setPedidosComSom(noOrders);
      },
    });
    return () => socket.close();
  }, [companyId]);

  const dismissDeliveryNotifications = useCallback(async () => {
    // At once, so that an order that comes before the answer still rings.
    setPedidosComSom(noOrders);
    setNovosPedidos(await marcarPedidosVisualizados());
  }, []);
  const dismissPedidoSom = useCallback((id: string) => {
    setPedidosComSom((ringing) => new Set([...ringing].filter((key) => key !== id)));
  }, []);

  const notification = useMemo(
    () => ({ novosPedidos, pedidosComSom, dismissDeliveryNotifications, dismissPedidoSom }),
    [novosPedidos, pedidosComSom, dismissDeliveryNotifications, dismissPedidoSom],
  );
  return <DeliveryNotificationContext value={notification}>{children}</DeliveryNotificationContext>;
}

const noOrders: ReadonlySet<string> = new Set();

function refreshOrders(): void {
  void queryClient.invalidateQueries({ queryKey: deliveryPedidosKey });
}

/** For shops that accept every order: nobody is there to press print. */
async function printAcceptedOrder(id: string): Promise<void> {
  try {
    const [{ autoPrintDeliveryOrder }, pedido] = await Promise.all([
      import('../../printing/automatic/auto-print-delivery-order.ts'),
      deliveryPedidosApi.buscarPedidoPorId(id),
    ]);
    await autoPrintDeliveryOrder(pedido);
  } catch {
    // The order can still be printed by hand.
  }
}
