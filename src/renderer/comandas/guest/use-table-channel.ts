import { useEffect } from 'react';
import { openLiveSocket } from '../../shell/live/live-socket.ts';
import {
  cardapioPublicoKey,
  comandaPublicaKey,
  mesaPublicaKey,
  publicComandaSocketUrl,
  readAgain,
} from './mesa-publica.ts';

const RETRY_MS = 3000;

/** Keeps a guest's page live. Nothing is polled, so each new connection catches up on what it may have missed. */
export function useTableChannel(mesaId: string): void {
  useEffect(() => {
    const channel = openLiveSocket({
      address: () => publicComandaSocketUrl(mesaId),
      retryMs: RETRY_MS,
      onMessage: ({ type, comanda_id }) => {
        if (type === 'comanda.changed') readTableWith([...comandaPublicaKey, comanda_id]);
        if (type === 'cardapio.changed') void readAgain(cardapioPublicoKey);
      },
      onOpen: () => readTableWith(comandaPublicaKey),
      onReopen: () => void readAgain(cardapioPublicoKey),
    });
    return () => channel.close();
  }, [mesaId]);
}

function readTableWith(comandaKey: readonly unknown[]): void {
  void readAgain(mesaPublicaKey);
  void readAgain(comandaKey);
}
