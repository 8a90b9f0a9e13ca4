import type { FastifyInstance } from 'fastify';
import { fillWithDemonstration } from '../server/demo/demonstration.ts';
import { Store } from '../server/frame/store.ts';
import { createServer, type ServerOptions } from '../server/server.ts';
import { todaySaoPaulo } from '../src/renderer/data/days.ts';
import { keepInRun, keptInRun } from './kept-in-run.ts';

/** A server for one test, with a copy of the demonstration: in memory, unless it is given a data folder. */
export function createDemoServer(options: Partial<ServerOptions> = {}): FastifyInstance {
  return createServer({
    dataFolder: null,
    copyOf: isClockSet() ? makeDemonstration() : sharedDemonstration(),
    ...options,
  });
}

/** The demonstration's times count from the moment at which it is made: later ones would lie ahead of the other tests. */
function isClockSet(): boolean {
  return Math.abs(performance.timeOrigin + performance.now() - Date.now()) > 60_000;
}

function sharedDemonstration(): Buffer {
  // A run may pass midnight.
  const name = `demonstracao-${todaySaoPaulo()}.sqlite`;
  return keptInRun(name) ?? keepInRun(name, makeDemonstration());
}

function makeDemonstration(): Buffer {
  const store = new Store(null);
  store.transaction(() => fillWithDemonstration(store));
  const snapshot = store.snapshot();
  store.close();
  return snapshot;
}
