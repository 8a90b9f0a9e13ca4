import { type MouseEvent, type UIEvent, useLayoutEffect, useMemo, useRef } from 'react';
import { REACTION_MS } from '../../../shell/keys/paces.ts';
import type { KitchenGroup } from '../preparation-groups.ts';

interface Drawing {
  at: number;
  /** Where the buttons stood until then. */
  before: { button: HTMLElement; box: DOMRect }[];
}

/** As cards go, the browser may scroll by itself, right after the drawing. */
const SETTLING_MS = 100;

/**
 * A card leaves when the server answers, and the next ones move up under a hand that is on its way: its press counts for the card
 * that stood there half a second before, if that is still in its column. The answer is spread on the board.
 */
export function useAimedPresses(groups: readonly KitchenGroup[] | undefined) {
  const ref = useRef<HTMLDivElement>(null);
  /** Of the last half second, the latest last. */
  const drawings = useRef<Drawing[]>([]);

  // The new groups are about to be drawn: the cards still stand where they were.
  const before = useMemo(() => {
    const buttons = [...(ref.current?.querySelectorAll('button') ?? [])];
    return buttons.map((button) => ({ button, box: button.getBoundingClientRect() }));
  }, [groups]);
  useLayoutEffect(() => {
    const at = performance.now();
    drawings.current = [...drawings.current.filter((earlier) => at - earlier.at < REACTION_MS), { at, before }];
  }, [before]);

  /** Whether the last press was led to a card that had moved. */
  const wasLed = useRef(false);

  function onClickCapture(event: MouseEvent) {
    const { clientX: x, clientY: y, timeStamp, detail } = event;
    const isByKeyOrCode = detail === 0;
    if (isByKeyOrCode) return;
    // The rest of a double click would move another unit of that card, or the card that stands there by now.
    if (detail > 1 && wasLed.current) return event.stopPropagation();

    const target = event.target as Element;
    const seen = drawings.current.find(({ at }) => timeStamp - at < REACTION_MS)?.before;
    const aimed = seen?.find(({ box }) => box.left <= x && x <= box.right && box.top <= y && y <= box.bottom)?.button;
    // Cards that are scrolled out of sight lie under their column's title.
    const isMeant = !aimed?.isConnected || aimed.closest('li')?.contains(target) || target.closest('h2');
    wasLed.current = !isMeant;
    if (isMeant) return;
    event.stopPropagation();
    aimed.click();
  }

  /** Whoever scrolls aims at what comes into sight. */
  function onScrollCapture({ timeStamp }: UIEvent) {
    if (drawings.current.every(({ at }) => timeStamp - at > SETTLING_MS)) drawings.current = [];
  }

  return { ref, onClickCapture, onScrollCapture };
}
