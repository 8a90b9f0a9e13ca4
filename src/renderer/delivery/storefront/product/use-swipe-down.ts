import { type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react';

const FARTHEST = 180;
const CLOSES_BEYOND = 110;

/**
 * A finger pulls the sheet down, and closes it from far enough. Only while its content is at the top, from the first touch
 * on; otherwise the content scrolls. Answers how many pixels the sheet hangs.
 */
export function useSwipeDown(
  sheet: RefObject<HTMLElement | null>,
  content: RefObject<HTMLElement | null>,
  close: () => void,
): number {
  const [offset, setOffset] = useState(0);
  const start = useRef<{ finger: number; scroll: number } | null>(null);
  const scrolled = () => content.current?.scrollTop ?? 0;

  const move = useEffectEvent((event: TouchEvent) => {
    const finger = event.touches[0]?.clientY;
    if (!start.current || finger === undefined) return;
    const distance = finger - start.current.finger;
    const isPulled = distance > 0 && start.current.scroll <= 0 && scrolled() <= 0;
    setOffset(isPulled ? Math.min(distance, FARTHEST) : 0);
    if (isPulled && event.cancelable) event.preventDefault();
  });
  const end = useEffectEvent(() => {
    start.current = null;
    if (offset > CLOSES_BEYOND) close();
    else setOffset(0);
  });

  useEffect(() => {
    const element = sheet.current;
    if (!element) return;
    const listeners = new AbortController();
    const { signal } = listeners;
    element.addEventListener(
      'touchstart',
      (event) => {
        const finger = event.touches[0]?.clientY;
        start.current = finger === undefined ? null : { finger, scroll: scrolled() };
      },
      { signal, passive: true },
    );
    // React's own listener can't keep the page from scrolling along.
    element.addEventListener('touchmove', (event) => move(event), { signal, passive: false });
    element.addEventListener('touchend', () => end(), { signal });
    element.addEventListener('touchcancel', () => end(), { signal });
    return () => listeners.abort();
  }, [sheet]);

  return offset;
}
