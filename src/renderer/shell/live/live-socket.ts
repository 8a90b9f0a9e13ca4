import { awaitsLogin, isOfflineSession } from '../../data/session/session.ts';

/** What the server tells over a live channel. */
export interface SocketMessage {
  type: string;
  dados?: Record<string, unknown>;
  [field: string]: unknown;
}

export interface LiveSocket {
  close(): void;
}

interface LiveSocketOptions {
  /** Asked before every attempt, so that a new login counts. Null keeps the channel closed for good. */
  address: () => string | null;
  /** Between a lost connection and the next attempt. */
  retryMs: number;
  onMessage: (message: SocketMessage) => void;
  onOpen?: () => void;
  /** Connected after a loss or a failed attempt: what was told in the meantime has been missed. */
  onReopen?: () => void;
  onClose?: () => void;
}

/** A live channel that connects again, however often it is lost, until its owner closes it. */
export function openLiveSocket({
  address,
  retryMs,
  onMessage,
  onOpen,
  onReopen,
  onClose,
}: LiveSocketOptions): LiveSocket {
  let socket: WebSocket | undefined;
  let retry: ReturnType<typeof setTimeout> | undefined;
  let isWanted = true;
  let wasLost = false;

  function connect() {
    // The server doesn't know a login that was made without it, nor one that has expired.
    if (isOfflineSession() || awaitsLogin()) return connectLater();
    const url = address();
    if (!url) return;
    try {
      socket = new WebSocket(url);
    } catch {
      connectLater();
      return;
    }
    socket.onopen = () => {
      onOpen?.();
      if (wasLost) onReopen?.();
    };
    socket.onmessage = ({ data }) => {
      const message = readMessage(data);
      if (message) onMessage(message);
    };
    socket.onerror = () => socket?.close();
    socket.onclose = () => {
      onClose?.();
      if (isWanted) connectLater();
    };
  }

  function connectLater() {
    wasLost = true;
    retry = setTimeout(connect, retryMs);
  }

  connect();
  return {
    close() {
      isWanted = false;
      clearTimeout(retry);
      socket?.close();
    },
  };
}

function readMessage(text: string): SocketMessage | null {
  try {
    return JSON.parse(text);
  } catch {
    return null;
  }
}
