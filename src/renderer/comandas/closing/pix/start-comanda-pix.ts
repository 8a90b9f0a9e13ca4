import { createContext } from 'react';
import type { PixOnlineRequest } from '../../../sale/payment/pix/pix-charge.ts';
import type { ComandaPix } from './kept-comanda-pix.ts';

export type ComandaPixRequest = Omit<ComandaPix, 'charge' | 'parts'> &
  Pick<PixOnlineRequest, 'origemId' | 'valorCentavos' | 'cliente'>;

/** The screen takes PIX Online for its dialogs: a charge goes on when they close. */
export const StartComandaPix = createContext<(request: ComandaPixRequest) => void>(() => undefined);
