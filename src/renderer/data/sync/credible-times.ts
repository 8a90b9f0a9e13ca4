import { instantOf } from '../time-order.ts';
import type { QueuedChange } from './queued-change.ts';

const YEAR_MS = 365 * 24 * 60 * 60 * 1000;

/**
 * What seems older than a year was made on a wrong clock, as after a power cut, and no shift, search or report of its day would have
 * it. It counts from just before the change that followed once the clock was right, or from now. No two get the same time: a register
 * opens before it takes money, and closes after it.
 */
export function withCredibleTimes(changes: readonly QueuedChange[]): QueuedChange[] {
  const now = Date.now();
  let following = now;
  return changes
    .toReversed()
    .map((change) => {
      const made = instantOf(change.criado_em);
      const isCredible = made >= now - YEAR_MS;
      following = isCredible ? made : following - 1;
      return isCredible ? change : { ...change, criado_em: new Date(following).toISOString() };
    })
    .toReversed();
}
