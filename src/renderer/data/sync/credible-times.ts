import { instantOf } from '../time-order.ts';
import type { QueuedChange } from './queued-change.ts';

const YEAR_MS = 365 * 24 * 60 * 60 * 1000;

/**
 * What seems older than a year was made on a wrong clock, as after a power cut, and no shift, search or report of its day would have
 * it. It counts from now, or from the change that followed once the clock was right: a register opens before it takes money.
 */
export function withCredibleTimes(changes: readonly QueuedChange[]): QueuedChange[] {
  const now = Date.now();
  let following = new Date(now).toISOString();
  return changes
    .toReversed()
    .map((change) => {
      if (instantOf(change.criado_em) >= now - YEAR_MS) following = change.criado_em;
      return { ...change, criado_em: following };
    })
    .toReversed();
}
