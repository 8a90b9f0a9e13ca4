import { type RefObject, useEffect, useEffectEvent } from 'react';

const FARTHEST = 180;
const CLOSES_BEYOND = 110;

/**
 * A finger pulls the dialog around this content down, and closes it from far enough. Only while the content is at its top, from
 * the first touch on; otherwise it scrolls. The dialog follows the finger without being drawn anew.
 */
export function useSwipeDown(content: RefObject<HTMLElement | null>, close: () => void): void {
  const closeDialog = useEffectEvent(close);
  useEffect(() => {
    const scroller = content.current;
    const dialog = scroller?.closest<HTMLElement>('[role="dialog"]');
    if (!scroller || !dialog) return;

    let start: { finger: number; isAtTop: boolean } | null = null;
    let offset = 0;
    const isAtTop = () => scroller.scrollTop <= 0 && dialog.scrollTop <= 0;
    const hang = (pixels: number) => {
      offset = pixels;
      dialog.style.transform = pixels ? `translateY(${pixels}px)` : '';
      dialog.style.transitionProperty = pixels ? 'none' : '';
    };
    const end = () => {
      start = null;
      if (offset > CLOSES_BEYOND) closeDialog();
      else hang(0);
    };

    const listeners = new AbortController();
    const { signal } = listeners;
    dialog.addEventListener(
      'touchstart',
      ({ touches: [finger] }) => {
        start = finger ? { finger: finger.clientY, isAtTop: isAtTop() } : null;
      },
      { signal, passive: true },
    );
    dialog.addEventListener(
      'touchmove',
      (event) => {
        const finger = event.touches[0]?.clientY;
        if (!start || finger === undefined) return;
        const distance = finger - start.finger;
        const isPulled = distance > 0 && start.isAtTop && isAtTop();
        hang(isPulled ? Math.min(distance, FARTHEST) : 0);
        if (isPulled && event.cancelable) event.preventDefault();
      },
      { signal, passive: false },
    );
    dialog.addEventListener('touchend', end, { signal });
    dialog.addEventListener('touchcancel', end, { signal });
    return () => listeners.abort();
  }, [content]);
}
