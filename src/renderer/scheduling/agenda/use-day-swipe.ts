import { type TouchEvent, useRef } from 'react';

const LEAST_PX = 70;

/**
 * On a phone a swipe to the left leads to the next day, one to the right to the day before. Where it acts, the browser may only
 * scroll up and down (`touch-pan-y`): some would go back a page.
 */
export function useDaySwipe(isEnabled: boolean, onSwipe: (days: 1 | -1) => void) {
  const start = useRef<{ x: number; y: number } | null>(null);
  if (!isEnabled) return {};
  return {
    onTouchStart({ target, touches }: TouchEvent) {
      const touch = touches[0];
      const isExempt = (target as Element).closest('[data-no-swipe]') !== null;
      start.current = touch && !isExempt ? { x: touch.clientX, y: touch.clientY } : null;
    },
    onTouchEnd({ changedTouches }: TouchEvent) {
      const touch = changedTouches[0];
      const from = start.current;
      start.current = null;
      if (!from || !touch) return;
      const [dx, dy] = [touch.clientX - from.x, touch.clientY - from.y];
      if (Math.abs(dx) >= LEAST_PX && Math.abs(dx) > 1.3 * Math.abs(dy)) onSwipe(dx < 0 ? 1 : -1);
    },
    onTouchCancel() {
      start.current = null;
    },
  };
}
