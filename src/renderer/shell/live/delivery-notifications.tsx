import {
  createContext,
  type ReactNode,
  use,
  useCallback,
  useEffect,
  useEffectEvent,
  useMemo,
  useRef,
  useState,
} from 'react';
import { useLocation } from 'wouter';
import { todaySaoPaulo } from '../../data/days.ts';
import { queryClient } from '../../data/query-client.ts';
import { deliveryPedidosKey } from '../../delivery/pedido-delivery-record.ts';
import {
  daysOfWaitingOrders,
  deliveryConfiguracoesKey,
  deliveryPedidosApi,
  deliveryPedidosQuery,
  marcarPedidosVisualizados,
  watchOrderLists,
} from '../../delivery/pedidos-delivery.ts';
import { comparablePath } from '../routing/route-path.ts';
import { useCompanyId } from '../use-company-id.ts';
import { connectDeliveryOrdersSocket } from './delivery-channel.ts';
import { KnownOrders } from './known-orders.ts';
import { playNotificationSound, stopNotificationLoop } from './notification-sound.ts';
import { stayLoaded } from './stay-loaded.ts';
import { useCanOpenPanel } from './use-can-open-panel.ts';

export const DELIVERY_ORDER_SOUND = 'pedido-novo.mp3';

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

/**
 * Counts new delivery orders on every screen, and rings until someone has taken care of each. Who can't open their panel hears
 * each order once.
 */
export function DeliveryNotificationProvider({ children }: { children: ReactNode }) {
  const [novosPedidos, setNovosPedidos] = useState(0);
  const [pedidosComSom, setPedidosComSom] = useState<ReadonlySet<string>>(noOrders);
  const isOnDeliveryPage = comparablePath(useLocation()[0]) === '/delivery';
  const companyId = useCompanyId();
  const canOpenPanel = useCanOpenPanel() || isOnDeliveryPage;
  const known = useRef<KnownOrders>(null);
  const readings = useRef(0);

  useEffect(() => {
    if (pedidosComSom.size === 0 || !canOpenPanel) stopNotificationLoop();
    if (pedidosComSom.size > 0) playNotificationSound(DELIVERY_ORDER_SOUND, canOpenPanel);
  }, [pedidosComSom, canOpenPanel]);
  useEffect(() => stopNotificationLoop, []);
  useEffect(() => (canOpenPanel ? stayLoaded() : undefined), [canOpenPanel]);

  const dismissDeliveryNotifications = useCallback(async () => {
    readings.current += 1;
    // At once, so that an order that comes before the answer still rings.
    setPedidosComSom(noOrders);
    setNovosPedidos(await marcarPedidosVisualizados());
  }, []);

  const dismissPedidoSom = useCallback((id: string) => {
    known.current?.add(id);
    setPedidosComSom((ringing) => new Set([...ringing].filter((key) => key !== id)));
  }, []);

  const wasOnDeliveryPage = useRef(isOnDeliveryPage);
  useEffect(() => {
    // A reload of the panel doesn't tell that someone looks at it.
    if (isOnDeliveryPage && !wasOnDeliveryPage.current) void dismissDeliveryNotifications();
    wasOnDeliveryPage.current = isOnDeliveryPage;
  }, [isOnDeliveryPage, dismissDeliveryNotifications]);

  const receiveOrder = useEffectEvent((id: string | null, status: unknown) => {
    if (id) known.current?.add(id);
    setPedidosComSom((ringing) => new Set(ringing).add(id ?? `__sem_id_${Date.now()}__`));
    if (!isOnDeliveryPage) setNovosPedidos((count) => count + 1);
    if (id && String(status).toLowerCase() === 'aceito') void printAcceptedOrder(id);
  });

  // Every list of orders that is read also tells what the channel could not.
  useEffect(() => {
    known.current = new KnownOrders(Date.now());
    const stop = watchOrderLists((orders) => {
      for (const { id, status } of known.current?.takeMissed(orders) ?? []) receiveOrder(id, status);
      for (const { id } of known.current?.takeAnswered(orders) ?? []) dismissPedidoSom(id);
    });
    return () => {
      stop();
      setPedidosComSom(noOrders);
      setNovosPedidos(0);
    };
  }, [companyId, dismissPedidoSom]);

  /** Also where no screen shows them. Without an answer the next reconnection or the panel brings them. */
  const readWaitingOrders = useEffectEvent(async () => {
    readings.current += 1;
    const reading = readings.current;
    const days = daysOfWaitingOrders(todaySaoPaulo());
    const lists = await Promise.all(
      days.map((day) => queryClient.fetchQuery(deliveryPedidosQuery(day)).catch(() => [])),
    );
    // Someone has looked at them meanwhile, or they are being read again.
    if (reading !== readings.current) return;
    for (const orders of lists) {
      for (const { id, status } of known.current?.takeWaiting(orders) ?? []) receiveOrder(id, status);
    }
  });
  useEffect(() => {
    if (companyId && canOpenPanel) void readWaitingOrders();
  }, [companyId, canOpenPanel]);

  // The channel stays open from page to page: an order that came while it reconnects would never ring.
  useEffect(() => {
    const socket = connectDeliveryOrdersSocket({
      onReopen: () => {
        refreshOrders();
        void readWaitingOrders();
      },
      onNewPedido: ({ dados }) => {
        refreshOrders();
        const id = dados?.id ? String(dados.id) : null;
        // A list may have told of it first, and someone may have taken care of it since.
        if (!id || !known.current?.has(id)) receiveOrder(id, dados?.status);
      },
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

  // What came while the panel was open may still ring after it was left.
  const waiting = Math.max(novosPedidos, pedidosComSom.size);
  const notification = useMemo(
    () => ({ novosPedidos: waiting, pedidosComSom, dismissDeliveryNotifications, dismissPedidoSom }),
    [waiting, pedidosComSom, dismissDeliveryNotifications, dismissPedidoSom],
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
