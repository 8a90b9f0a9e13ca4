import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { PrintRounds } from './print-rounds.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const SECOND = 1000;

test('a printer that is off is tried less and less, with one ticket at a time, and then prints them all', async () => {
  const kitchen = startStation('cozinha: A', 'cozinha: B', 'cozinha: C', 'bar: X');
  kitchen.off.add('cozinha');
  kitchen.rounds.begin();
  expect(await kitchen.triesWithin(9 * SECOND)).toEqual(['A', 'X']);
  expect(await kitchen.triesWithin(SECOND)).toEqual(['B']);
  expect(await kitchen.triesWithin(20 * SECOND)).toEqual(['C']);
  expect(await kitchen.triesWithin(40 * SECOND)).toEqual(['A']);
  expect(await kitchen.triesWithin(180 * SECOND)).toEqual(['B', 'C', 'A']);
  kitchen.off.clear();
  expect(await kitchen.triesWithin(60 * SECOND)).toEqual(['B', 'C', 'A']);
  expect(await kitchen.triesWithin(600 * SECOND)).toEqual([]);
});

test('a ticket that no printer takes holds up no other one', async () => {
  const kitchen = startStation('cozinha: A', 'cozinha: B');
  kitchen.off.add('A');
  kitchen.rounds.begin();
  expect(await kitchen.triesWithin(10 * SECOND)).toEqual(['A', 'B', 'A']);
});

test('the pause ends early when the station prints a new order, and not for another station', async () => {
  const kitchen = startStation('cozinha: A');
  kitchen.off.add('cozinha');
  kitchen.rounds.begin();
  await kitchen.triesWithin(80 * SECOND);
  kitchen.off.clear();
  kitchen.rounds.tellPrinted('bar');
  expect(await kitchen.triesWithin(SECOND)).toEqual([]);
  kitchen.rounds.tellPrinted('cozinha');
  expect(await kitchen.triesWithin(SECOND)).toEqual(['A']);
});

test('who asks for a round during another one gets it afterwards', async () => {
  const kitchen = startStation('cozinha: A');
  kitchen.rounds.begin();
  kitchen.waiting.push({ destino: 'cozinha', chave_grupo: 'B' });
  for (let times = 0; times < 3; times++) kitchen.rounds.begin();
  expect(await kitchen.triesWithin(SECOND)).toEqual(['A', 'B']);
  expect(kitchen.reads()).toBe(2);
});

test('a printer that never answers gives way after two minutes', async () => {
  const kitchen = startStation('cozinha: A', 'cozinha: B');
  kitchen.silent.add('A');
  kitchen.rounds.begin();
  expect(await kitchen.triesWithin(130 * SECOND)).toEqual(['A', 'B', 'A']);
});

/** Its tickets wait until they come out; `off` names stations, or tickets, that fail. */
function startStation(...tickets: `${string}: ${string}`[]) {
  const waiting = tickets.map((ticket) => {
    const [destino = '', chave_grupo = ''] = ticket.split(': ');
    return { destino, chave_grupo };
  });
  const off = new Set<string>();
  const silent = new Set<string>();
  const tried: string[] = [];
  const readWaiting = vi.fn(async () => [...waiting]);
  const rounds = new PrintRounds({
    readWaiting,
    print: async (ticket) => {
      tried.push(ticket.chave_grupo);
      if (silent.has(ticket.chave_grupo)) return new Promise<boolean>(() => undefined);
      if (off.has(ticket.destino) || off.has(ticket.chave_grupo)) throw new Error('Sem resposta');
      waiting.splice(waiting.indexOf(ticket), 1);
      return true;
    },
  });
  const triesWithin = async (milliseconds: number) => {
    await vi.advanceTimersByTimeAsync(milliseconds);
    return tried.splice(0);
  };
  return { rounds, waiting, off, silent, triesWithin, reads: () => readWaiting.mock.calls.length };
}
