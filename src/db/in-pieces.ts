import { setImmediate } from 'node:timers/promises';

/** Called between two pieces of long work, lets the host answer other calls when it is time. */
export type Pause = () => Promise<void>;

export function createPause(longestStretch = 30): Pause {
  let workingSince = performance.now();
  return async () => {
    if (performance.now() - workingSince < longestStretch) return;
    await setImmediate();
    workingSince = performance.now();
  };
}

export async function* inPieces<Entry>(list: readonly Entry[], pause: Pause): AsyncGenerator<readonly Entry[]> {
  for (let start = 0; start < list.length; start += PIECE) {
    yield list.slice(start, start + PIECE);
    await pause();
  }
}

const PIECE = 500;
