import { type DragEvent, type PointerEvent, useEffect, useRef, useState } from 'react';

/** A press that moved further than this is a drag, not a click. */
const CLICK_TOLERANCE = 4;

/** Scrolls a wide box sideways by dragging what is in it. */
export function useDragScroll() {
  const box = useRef<HTMLDivElement>(null);
  const drag = useRef<{ startX: number; startLeft: number } | null>(null);
  const moved = useRef(false);
  const [overflows, setOverflows] = useState(false);

  useEffect(() => {
    const element = box.current;
    const content = element?.firstElementChild;
    if (!element || !content) return;
    const observer = new ResizeObserver(() => setOverflows(content.clientWidth > element.clientWidth));
    observer.observe(element);
    observer.observe(content);
    return () => observer.disconnect();
  }, []);

  useEffect(() => {
    const listening = new AbortController();
    const { signal } = listening;

    function move(event: globalThis.PointerEvent) {
      if (!drag.current || !box.current) return;
      const distance = event.clientX - drag.current.startX;
      event.preventDefault();
      box.current.scrollLeft = drag.current.startLeft - distance;
      if (Math.abs(distance) > CLICK_TOLERANCE) moved.current = true;
    }

    // The click that the release brings still has to see that the pointer moved.
    function release() {
      if (!drag.current) return;
      drag.current = null;
      setTimeout(() => {
        moved.current = false;
      });
    }

    window.addEventListener('pointermove', move, { signal, passive: false });
    window.addEventListener('pointerup', release, { signal });
    window.addEventListener('pointercancel', release, { signal });
    return () => listening.abort();
  }, []);

  return {
    overflows,
    wasDragged: () => moved.current,
    boxProps: {
      ref: box,
      onPointerDown(event: PointerEvent<HTMLDivElement>) {
        const element = event.currentTarget;
        if (event.button !== 0 || !element.contains(event.target as Node)) return;
        if (element.scrollWidth <= element.clientWidth || (event.target as Element).closest('input, textarea')) return;
        moved.current = false;
        drag.current = { startX: event.clientX, startLeft: element.scrollLeft };
      },
      onDragStart: (event: DragEvent) => event.preventDefault(),
    },
  };
}
