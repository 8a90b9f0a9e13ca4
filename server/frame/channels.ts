/*
 * Keeps the open WebSockets and hands each message to the listeners it is meant for. When a page
 * connects, #open lets `admit` turn its query into a `hears` test, once; each later send puts its
 * addressee to the tests of the listeners on the same path. A listener leaves the set when its
 * socket closes.
 */
import type { WebSocket } from '@fastify/websocket';
import type { FastifyInstance } from 'fastify';
import { Refusal } from './refusal.ts';
import type { Sessions } from './sessions.ts';

type Channel = 'comandas' | 'preparo' | 'delivery' | 'agendamentos';
type PublicChannel = 'comandas' | 'delivery';

interface Message {
  type: string;
  [field: string]: unknown;
}

interface Listener {
  socket: WebSocket;
  path: string;
  hears: (addressee: Addressee) => boolean;
}

type Addressee = Record<string, string>;

/** The live channels: pages that listen are told at once what changed. */
export class Channels {
  readonly #listeners = new Set<Listener>();

  constructor(api: FastifyInstance, sessions: Sessions) {
    for (const channel of ['comandas', 'preparo', 'delivery', 'agendamentos'] satisfies Channel[]) {
      this.#open(api, `/${channel}/ws`, ({ token, empresaId }) => {
        const caller = sessions.callerOf(token, empresaId);
        // The value is dropped: the line counts only for what reading it does. Whatever it throws
        // goes to the catch in #open, before the listener has joined.
        if (empresaId) caller.company;
        // An empty empresaId counts as none; the caller's current company is then read anew at
        // each send.
        return (addressee) => addressee.empresaId === (empresaId || caller.currentCompanyId);
      });
    }
    for (const channel of ['comandas', 'delivery'] satisfies PublicChannel[]) {
      this.#open(api, `/${channel}/ws/publico`, (query) => (addressee) => {
        // {pedidoId: '7', token: 'a'} reaches only pages whose query holds both; further values in
        // the query don't matter.
        return Object.entries(addressee).every(([name, value]) => query[name] === value);
      });
    }
  }

  /** To everyone who works in the company. */
  send(companyId: string, channel: Channel, message: Message): void {
    this.#send(`/${channel}/ws`, { empresaId: companyId }, message);
  }

  /** To the public pages that were opened with exactly these values: {mesaId}, or {pedidoId, token}. */
  sendPublic(channel: PublicChannel, addressee: Addressee, message: Message): void {
    this.#send(`/${channel}/ws/publico`, addressee, message);
  }

  #send(path: string, addressee: Addressee, message: Message): void {
    const text = JSON.stringify(message);
    for (const listener of this.#listeners) {
      if (listener.path === path && listener.hears(addressee)) listener.socket.send(text);
    }
  }

  #open(api: FastifyInstance, path: string, admit: (query: Partial<Addressee>) => Listener['hears']): void {
    api.get(path, { websocket: true }, (socket, request) => {
      try {
        const listener = { socket, path, hears: admit(request.query as Partial<Addressee>) };
        this.#listeners.add(listener);
        socket.on('close', () => this.#listeners.delete(listener));
      } catch (error) {
        // 1008 is WebSocket's code for a violated policy; only a Refusal tells the page a reason.
        socket.close(1008, error instanceof Refusal ? error.erro : undefined);
      }
    });
  }
}
