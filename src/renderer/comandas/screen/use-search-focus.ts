import { useCallback, useEffect, useRef } from 'react';
import { isDialogOpen } from '../../shell/keys/open-dialogs.ts';
import type { Tab } from './use-screen-filters.ts';

/** Keeps the search ready for typing. Call `focus` before a dialog opens, and the dialog returns the focus there. */
export function useSearchFocus(tab: Tab) {
  const ref = useRef<HTMLInputElement>(null);
  const focus = useCallback(() => {
    if (!isDesktopClass() || isDialogOpen()) return;
    ref.current?.focus();
    // What is typed next is another search.
    ref.current?.select();
  }, []);
  useEffect(focus, [tab]);
  return { ref, focus };
}

/** On any other device a focused field brings up a keyboard over the tiles. */
function isDesktopClass(): boolean {
  return navigator.maxTouchPoints === 0 && matchMedia('(pointer: fine) and (hover: hover) and (width > 768px)').matches;
}
