import type { PreparationBatch, PreparationItem, PreparationMessage } from '../../comandas/preparo-record.ts';
import { buildWebSocketUrl } from '../../data/server-address.ts';
import { getCompanyId, getToken } from '../../data/session/session.ts';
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
}

/** Tells of new and changed work for the kitchen and the bar. Without a company there is no channel. */
export function connectPreparoSocket({
  onOpen,
  onReopen,
  onNovoItem,
  onItemAtualizado,
  onNovoLote,
}: PreparoChannelHandlers): LiveSocket {
  return openLiveSocket({
    address: preparoSocketUrl,
    retryMs: RETRY_MS,
    onOpen,
    onReopen,
    onMessage: (received) => {
      const message = received as unknown as PreparationMessage;
      if (!message.dados) return;
      if (message.type === 'novo_item_preparo') onNovoItem?.(message.dados);
      if (message.type === 'item_atualizado') onItemAtualizado?.(message.dados);
      if (message.type === 'novo_lote_preparo') onNovoLote?.(message.dados);
    },
  });
}

export function preparoSocketUrl(): string | null {
  const token = getToken();
  const empresaId = getCompanyId();
  if (!token || !empresaId) return null;
  return buildWebSocketUrl(`/api/preparo/ws?${new URLSearchParams({ token, empresaId })}`);
}
