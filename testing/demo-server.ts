import type { FastifyInstance } from 'fastify';
import { fillWithDemonstration } from '../server/demo/demonstration.ts';
import { Store } from '../server/frame/store.ts';
import { createServer, type ServerOptions } from '../server/server.ts';
import { todaySaoPaulo } from '../src/renderer/data/days.ts';
import { keepInRun, keptInRun } from './kept-in-run.ts';

/** A server for one test, with a copy of the demonstration: in memory, unless it is given a data folder. */
export function createDemoServer(options: Partial<ServerOptions> = {}): FastifyInstance {
  // The demonstration's dates count from the day on which it is made, and a run may pass midnight.
  const name = `demonstracao-${todaySaoPaulo()}.sqlite`;
  const copyOf = keptInRun(name) ?? keepInRun(name, makeDemonstration());
  return createServer({ dataFolder: null, copyOf, ...options });
}

function makeDemonstration(): Buffer {
  const store = new Store(null);
  store.transaction(() => fillWithDemonstration(store));
  const snapshot = store.snapshot();
  store.close();
  return snapshot;
}
