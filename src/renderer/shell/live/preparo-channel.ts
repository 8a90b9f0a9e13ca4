import type { PreparationBatch, PreparationItem, PreparationMessage } from '../../comandas/preparo-record.ts';
import { companySocketUrl } from './company-socket-url.ts';
import { type LiveSocket, openLiveSocket } from './live-socket.ts';

const RETRY_MS = 3000;

interface PreparoChannelHandlers {
  /** Every connection, the first one too. */
  onOpen?: () => void;
  /** Connected again: what was told in the meantime has been missed. */
  onReopen?: () => void;
  onNovoItem?: (item: PreparationItem) => void;
  onItemAtualizado?: (item: PreparationItem) => void;
  onNovoLote?: (batch: PreparationBatch) => void;
  /** Each of these messages as it came. */
  onMessage?: (message: PreparationMessage) => void;
}

/** Tells of new and changed work for the kitchen and the bar. Without a company there is no channel. */
export function connectPreparoSocket({
  onOpen,
  onReopen,
  onNovoItem,
  onItemAtualizado,
  onNovoLote,
  onMessage,
}: PreparoChannelHandlers): LiveSocket {
  return openLiveSocket({
    address: () => companySocketUrl('preparo'),
    retryMs: RETRY_MS,
    onOpen,
    onReopen,
    onMessage: (received) => {
      const message = received as unknown as PreparationMessage;
      if (!message.dados) return;
      onMessage?.(message);
      if (message.type === 'novo_item_preparo') onNovoItem?.(message.dados);
      if (message.type === 'item_atualizado') onItemAtualizado?.(message.dados);
      if (message.type === 'novo_lote_preparo') onNovoLote?.(message.dados);
    },
  });
}
