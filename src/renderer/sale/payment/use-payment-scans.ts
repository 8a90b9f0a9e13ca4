import { useRef } from 'react';
import { isPartOfNext, pressBefore } from '../../shell/keys/presses.ts';
import { mayStartScan, scanBeganAt } from '../../shell/keys/scanned-codes.ts';
import { focusedControl, focusFirst } from './payment-controls.ts';
import { type NextEntry, tellUnrungCode } from './use-next-entry.ts';
import type { Payment } from './use-payment.ts';

/**
 * A scan leaves the payment as it was. Its article isn't rung up: the total that is being paid must not move. One that begins while
 * the sale is being saved is `next`'s, which must not keep the rest of any other.
 */
export function usePaymentScans(payment: Payment, next: NextEntry): (event: KeyboardEvent) => boolean {
  return useUndoneScans(() => {
    const focused = focusedControl();
    return () => {
      if (payment.isBusy) return;
      next.forget();
      payment.restore();
      if (focused) focusFirst(focused);
      tellUnrungCode();
    };
  });
}

/**
 * Only its Enter tells a scan from typing, and by then the digits have acted. `remember` runs before what may be the first of them and
 * answers the way back. The answered function is given every key, and tells that Enter.
 */
export function useUndoneScans(remember: () => () => void): (event: KeyboardEvent) => boolean {
  /** The latest last. A digit after a pause is the first of a scan, or one of it that comes late. */
  const waysBack = useRef<{ at: number; undo: () => void }[]>([]);
  const last = useRef<Event>(undefined);
  return (event) => {
    // The first digits may have gone into a dialog that has closed meanwhile.
    if (mayStartScan(event) || pressBefore(event) !== last.current)
      waysBack.current = [...waysBack.current.slice(-2), { at: event.timeStamp, undo: remember() }];
    if (!isPartOfNext(event)) last.current = event;
    const beganAt = scanBeganAt(event);
    if (beganAt === undefined) return false;
    waysBack.current.find(({ at }) => at >= beganAt)?.undo();
    return true;
  };
}
