import { createStore } from '../../shell/store.ts';
import type { Article } from '../cart/cart-item-record.ts';

// A scanner is quicker than the server, the scale and the cashier's answers: what was entered is rung up one after the other.

/** Entries that are being rung up or wait for their turn. */
export const queueLength = createStore(0);

/** A code as it was entered. It is kept until it has become a line or was refused, or its sale was given up. */
export interface QueuedCode {
  id: string;
  text: string;
  multiplier: number;
  /** Chosen from the list under the search box: `text` is its name, and nothing has to be looked up. */
  article?: Article;
}

/** In the order of their turns. The unfinished sale keeps them too. */
export const queuedCodes = createStore<readonly QueuedCode[]>([]);

export function forgetCode(code: QueuedCode): void {
  queuedCodes.set(queuedCodes.get().filter(({ id }) => id !== code.id));
}

export function isQueued(code: QueuedCode): boolean {
  return queuedCodes.get().some(({ id }) => id === code.id);
}

interface CodeTaker {
  scanned(code: string): void;
  kept(code: QueuedCode): void;
}

/** For a code that was scanned beside the search box. Answers false away from the counter and during a payment, where nobody takes it. */
export function queueCode(code: string): boolean {
  if (!codeTaker || isRefusing) return false;
  codeTaker.scanned(code);
  return true;
}

/**
 * As a sale's payment begins: a further article would be in the sale without being paid, or in the next customer's. Answers the
 * function that ends this.
 */
export function refuseCodes(): () => void {
  isRefusing = true;
  return () => {
    isRefusing = false;
  };
}

/** For a code that waited when the page went. */
export function queueKeptCode(code: QueuedCode): void {
  codeTaker?.kept(code);
}

export function takeQueuedCodes(taker: CodeTaker): () => void {
  codeTaker = taker;
  return () => {
    if (codeTaker === taker) codeTaker = null;
  };
}

/** `ringUp` answers false when it refuses the entry. `code` is what was entered, unless it is no code. */
export function queueEntry(ringUp: () => Promise<unknown>, code?: QueuedCode): void {
  if (code) queuedCodes.set([...queuedCodes.get(), code]);
  queueLength.set(queueLength.get() + 1);
  lastEntry = lastEntry.then(async () => {
    try {
      while (holds.size > 0) await Promise.all(holds);
      if ((await ringUp()) === false) refusals += 1;
    } catch (error) {
      refusals += 1;
      console.error('[PDV] Falha ao lançar item:', error);
    }
    if (code) forgetCode(code);
    queueLength.set(queueLength.get() - 1);
  });
}

/** No further entry has its turn until the answered function is called. */
export function holdQueue(): () => void {
  let end = () => {};
  const hold = new Promise<void>((resolve) => {
    end = resolve;
  });
  holds.add(hold);
  return () => {
    holds.delete(hold);
    end();
  };
}

/** Also waits for what is scanned meanwhile. False when one of the entries was refused. */
export async function whenCodesRungUp(): Promise<boolean> {
  const earlierRefusals = refusals;
  while (queueLength.get() > 0) await lastEntry;
  return refusals === earlierRefusals;
}

let codeTaker: CodeTaker | null = null;
let isRefusing = false;
let refusals = 0;
let lastEntry = Promise.resolve();
const holds = new Set<Promise<void>>();
