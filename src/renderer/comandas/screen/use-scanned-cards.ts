import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { isInField } from '../../shell/page-keys.ts';
import { listenToDialogs } from '../../shell/ui/dialogs/dialog-keys.ts';
import { isDialogOpen } from '../../shell/ui/dialogs/open-dialogs.ts';
import { createCardReader } from './card-reader.ts';

/** Spread on a dialog over which the next card may be scanned, and on a field that is there for it. */
export const takesCards = { 'data-takes-cards': true };

/**
 * For cards that are scanned over the page or such a dialog; all other fields keep what they get. The Enter that ends a scan would
 * otherwise press the tile or button that has the focus.
 */
export function useScannedCards(take: (code: string) => void): void {
  const [read] = useState(createCardReader);
  const isForCards = useRef(false);

  const press = useEffectEvent((event: KeyboardEvent, dialog?: Element): boolean => {
    // What was typed ahead, and is pressed for the user later, has been read before.
    if (!event.isTrusted) return false;
    const { startsCode, isScanned, code } = read(event);
    const place = isInField(event) ? (event.target as Element) : dialog;
    const isTakenHere = !place || place.matches('[data-takes-cards]');
    // The last card's dialog may open as the next code begins, or amid it, and would get the rest of it once it has the focus.
    const isOpening = dialog !== undefined && !dialog.contains(document.activeElement);
    if (startsCode) isForCards.current = isTakenHere || (isOpening && isForCards.current);
    if (!isScanned) return false;
    if (event.key !== 'Enter') return isForCards.current && !isTakenHere;
    if (code && isForCards.current) take(code);
    return !code || isForCards.current || !isInField(event);
  });

  useEffect(() => {
    function pressOnPage(event: KeyboardEvent) {
      if (isDialogOpen() || !press(event)) return;
      event.preventDefault();
      event.stopImmediatePropagation();
    }
    window.addEventListener('keydown', pressOnPage, { capture: true });
    const leaveDialogs = listenToDialogs({ press: (event, dialog) => press(event, dialog), isFirst: true });
    return () => {
      window.removeEventListener('keydown', pressOnPage, { capture: true });
      leaveDialogs();
    };
  }, []);
}
