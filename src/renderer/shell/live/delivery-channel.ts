import { companySocketUrl } from './company-socket-url.ts';
import { type LiveSocket, openLiveSocket, type SocketMessage } from './live-socket.ts';

const RETRY_MS = 3000;

interface DeliveryChannelHandlers {
  onOpen?: () => void;
  /** Connected again: what was told in the meantime has been missed. */
  onReopen?: () => void;
  onClose?: () => void;
  /** Every message, before the handler of its type. */
  onEvent?: (message: SocketMessage) => void;
  onNewPedido?: (message: SocketMessage) => void;
  onPedidoAtualizado?: (message: SocketMessage) => void;
  onStatusMudou?: (message: SocketMessage) => void;
  onConfiguracaoMudou?: (message: SocketMessage) => void;
  onNotificacoesAtualizadas?: (message: SocketMessage) => void;
}

/** Tells of new and changed delivery orders. Without a company there is no channel. */
export function connectDeliveryOrdersSocket(handlers: DeliveryChannelHandlers): LiveSocket {
  const { onOpen, onReopen, onClose } = handlers;
  const handlerOf = new Map([
    ['novo_pedido', handlers.onNewPedido],
    ['pedido_atualizado', handlers.onPedidoAtualizado],
    ['status_mudou', handlers.onStatusMudou],
    ['configuracao_mudou', handlers.onConfiguracaoMudou],
    ['notificacoes_atualizadas', handlers.onNotificacoesAtualizadas],
  ]);
  return openLiveSocket({
    address: () => companySocketUrl('delivery'),
    retryMs: RETRY_MS,
    onOpen,
    onReopen,
    onClose,
    onMessage: (message) => {
      handlers.onEvent?.(message);
      handlerOf.get(message.type)?.(message);
    },
  });
}
