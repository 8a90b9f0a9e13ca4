import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { isDialogOpen } from '../shell/keys/open-dialogs.ts';
import { useMobileViewport } from '../shell/use-mobile-viewport.ts';
import { isForCounter, useCounterKeys } from './counter-keys.ts';
import { currentSale } from './current-sale.ts';
import { isAfterSaleShowing } from './finished/after-sale.ts';
import { isSearchBusy, searchBox } from './search/search-box.ts';
import { isSearchedFor } from './stray-typing.ts';

const IDLE_AFTER_MS = 120_000;
const IDLE_AFTER_SALE_MS = 5000;

/** The counter rests when it opens, soon after a sale, and after two minutes without one; never over a sale that has begun. */
export function useIdleScreen(hasLines: boolean) {
  const isMobile = useMobileViewport();
  const [isIdle, setIdle] = useState(!isMobile);
  /** A new record arms the timer anew. */
  const [wait, setWait] = useState({ isAfterSale: false });

  function wake() {
    // Every scan wakes it, and must not redraw the whole counter.
    if (hasLines && !isIdle && !wait.isAfterSale) return;
    setIdle(false);
    setWait({ isAfterSale: false });
  }

  useLayoutEffect(() => {
    if (hasLines) wake();
  }, [hasLines]);

  const timeIsUp = useEffectEvent(() => {
    if (hasSaleBegun() || (isMobile && !wait.isAfterSale)) setWait({ isAfterSale: false });
    else setIdle(true);
  });

  useEffect(() => {
    if (hasLines) return;
    const timer = setTimeout(timeIsUp, wait.isAfterSale ? IDLE_AFTER_SALE_MS : IDLE_AFTER_MS);
    return () => clearTimeout(timer);
  }, [wait, hasLines]);

  // The key that wakes the counter does nothing else, unless it begins an article's name or code, or is one of F3 to F10.
  useCounterKeys('idle', (event) => {
    if (!isIdle) return false;
    wake();
    return !isSearchedFor(event) && !isForCounter(event);
  });

  const wakeForText = useEffectEvent(() => isSearchBusy() && wake());
  useEffect(() => (isIdle ? searchBox.subscribe(() => wakeForText()) : undefined), [isIdle]);

  return { isIdle, wake, restAfterSale: () => setWait({ isAfterSale: true }) };
}

function hasSaleBegun(): boolean {
  return currentSale.get().items.length > 0 || isSearchBusy() || (isDialogOpen() && !isAfterSaleShowing());
}
