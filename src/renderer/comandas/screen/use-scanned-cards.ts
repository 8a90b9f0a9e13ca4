import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { scannedCode } from '../../sale/search/stray-scans.ts';
import { isInField } from '../../shell/page-keys.ts';
import { listenToDialogs } from '../../shell/ui/dialogs/dialog-keys.ts';
import { isDialogOpen } from '../../shell/ui/dialogs/open-dialogs.ts';
import { createCardReader } from './card-reader.ts';

/** Spread on a dialog over which the next card may be scanned, and on a field that is there for it. */
export const takesCards = { 'data-takes-cards': true };

/** Spread on news that the next card closes. */
export const givesWayToCards = { 'data-takes-cards': 'news' };

/** Spread on a dialog in which the keys of an article's barcode have a meaning of their own. */
export const takesArticles = { 'data-takes-articles': true };

/**
 * For cards that are scanned over the page or such a dialog; all other fields keep what they get. The Enter that ends a scan would
 * otherwise press the tile or button that has the focus.
 */
export function useScannedCards(take: (code: string) => void): void {
  const [read] = useState(createCardReader);
  /** The code under way began where cards are taken. */
  const isCard = useRef(false);

  /** Answers whether the key must reach nothing else. */
  const press = useEffectEvent((event: KeyboardEvent, dialog?: Element): boolean => {
    // What was typed ahead, and is pressed for the user later, has been read before.
    if (!event.isTrusted) return false;
    const field = isInField(event) ? (event.target as Element) : undefined;
    const { startsCode, isScanned, code } = read(event, Boolean(field && !dialog));
    const place = field ?? dialog;
    const takesHere = !place || place.matches('[data-takes-cards]');
    if (startsCode) isCard.current = takesHere || (isCard.current && isOpening(dialog));

    if (!isScanned) return false;
    // The last card's dialog has opened amid the code, and would get the rest of it.
    if (event.key !== 'Enter') return isCard.current && !takesHere;
    if (code && isCard.current) {
      if (place?.matches('[data-takes-cards="news"]'))
        place.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }));
      take(code);
    }
    const isForField = field && code && !isCard.current;
    const isForDialog = dialog?.matches('[data-takes-articles]') && !isCard.current && scannedCode(event);
    return !isForField && !isForDialog;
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

/** Until a dialog that has just appeared has the focus, what is scanned goes on where it went before. */
function isOpening(dialog: Element | undefined): boolean {
  return dialog !== undefined && !dialog.contains(document.activeElement);
}
