import { type RefObject, useEffectEvent, useLayoutEffect, useState } from 'react';
import { openWithTypeAhead } from '../../shell/keys/type-ahead.ts';
import { createStore, useStore } from '../../shell/store.ts';
import { useCounterKeys } from '../counter-keys.ts';
import { currentSale } from '../current-sale.ts';
import { queueEntry, queueLength, whenCodesRungUp } from '../search/code-queue.ts';
import {
  LINE_EDITS,
  type LineAction,
  lineKeyMeaning,
  type RunLineAction,
  removesLine,
  type SearchText,
  selectionAfter,
} from './line-actions.ts';

export interface LineSelection {
  /** -1 in an empty cart. */
  selected: number;
  select: (index: number) => void;
}

/** The selected line, which is the one last rung up until another is chosen, and the keys that act on it. */
export function useLineSelection(run: RunLineAction, searchArea: RefObject<HTMLElement | null>): LineSelection {
  const [selection] = useState(() => createStore(lines().length - 1));
  useLayoutEffect(() => {
    let before = lines();
    return currentSale.subscribe(() => {
      selection.set(selectionAfter(before, lines(), selection.get()));
      before = lines();
    });
  }, [selection]);

  const act = useEffectEvent((action: LineAction, isHeld: boolean) => {
    const item = lines()[selection.get()];
    // A key held down must not eat its way through the cart.
    if (item && !(isHeld && removesLine(action, item))) run(action, item);
  });

  /** The key is meant for the article that is still on its way, and for no other if that one never arrives. */
  function actOnNextLine(action: LineAction, isHeld: boolean) {
    const before = lines();
    if (!(action in LINE_EDITS)) return queueEntry(async () => lines() !== before && act(action, isHeld));

    // A price whose first digits went to the search box would be a much lower one.
    let hasArrived = false;
    queueEntry(async () => {
      hasArrived = lines() !== before;
      return hasArrived;
    });
    void openWithTypeAhead(whenCodesRungUp(), () => {
      if (hasArrived) act(action, isHeld);
      return hasArrived;
    });
  }

  useCounterKeys('lines', (event) => {
    const isRingingUp = queueLength.get() > 0;
    const searchBox = searchArea.current?.querySelector('input');
    if ((lines().length === 0 && !isRingingUp) || (event.target !== searchBox && hasOwnKeys(event.target)))
      return false;

    const meaning = lineKeyMeaning(event, searchTextOf(searchBox));
    if (meaning === null) return false;
    if (meaning === 'next' || meaning === 'previous') {
      const wanted = selection.get() + (meaning === 'next' ? 1 : -1);
      if (lines()[wanted]) selection.set(wanted);
    } else if (isRingingUp) actOnNextLine(meaning, event.repeat);
    else act(meaning, event.repeat);
    return true;
  });

  return { selected: useStore(selection), select: selection.set };
}

function lines() {
  return currentSale.get().items;
}

function hasOwnKeys(target: EventTarget | null): boolean {
  return target instanceof Element && target.closest('input, textarea, select, [role="listbox"]') !== null;
}

function searchTextOf(box: HTMLInputElement | null | undefined): SearchText {
  if (box?.ariaExpanded === 'true') return 'listing';
  if (!box?.value) return 'empty';
  return box.selectionStart === 0 && box.selectionEnd === box.value.length ? 'selected' : 'typed';
}
