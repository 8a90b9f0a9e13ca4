import { useEffect, useEffectEvent, useRef } from 'react';
import { listenToDialogs } from '../../shell/keys/dialog-keys.ts';
import { PACE_OF_NO_HAND } from '../../shell/keys/paces.ts';
import { isInField, useFirstPageKeys } from '../../shell/keys/page-keys.ts';
import { isCharacter, keysUntil, takeBackSince, typedBefore } from '../../shell/keys/presses.ts';
import { scannedCode } from '../../shell/keys/scanned-codes.ts';
import { takesCodes, tellRefusedScan } from '../../shell/keys/stray-scans.ts';
import { readCard } from './scanned-card.ts';

/** Spread on a dialog over which the next card may be scanned, and on a field that is there for it. */
export const takesCards = { 'data-takes-cards': true };

/** Spread on news that the next card closes. */
export const givesWayToCards = { 'data-takes-cards': 'news' };

/**
 * For cards that are scanned over the page or such a dialog; all other fields keep what they get. The Enter that ends a scan would
 * otherwise press the tile or button that has the focus.
 */
export function useScannedCards(take: (code: string) => void): void {
  /** The code under way began where cards are taken. */
  const isCard = useRef(false);

  /** Answers whether the key must reach nothing else. */
  const press = useEffectEvent((event: KeyboardEvent, dialog?: Element): boolean => {
    // What was typed ahead, and is pressed for the user later, has been read before.
    if (!event.isTrusted || event.ctrlKey) return false;
    const field = isInField(event) ? (event.target as Element) : undefined;
    const { startsCode, isScanned, code } = readCard(keysUntil(event), Boolean(field && !dialog));
    const place = field ?? dialog;
    const takesHere = !place || place.matches('[data-takes-cards]');
    if (startsCode) isCard.current = takesHere || (isCard.current && isOpening(dialog));

    if (!isScanned) return false;
    // The last card's dialog has opened amid the code, and would get the rest of it.
    if (event.key !== 'Enter') return isCard.current && !takesHere;
    const text = code?.map((typed) => typed.event.key).join('') ?? '';
    if (code && isCard.current) {
      if (place?.matches('[data-takes-cards="news"]'))
        place.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }));
      take(text.trim());
    }
    const isForField = field && code && !isCard.current;
    // The next guest's card would change the last one's amount or name.
    if (isForField && scannedCode(event) !== text && !mayBeTyped(event, text, field)) {
      takeBackSince(code[0]);
      tellRefusedScan();
      return true;
    }
    const isForDialog = dialog && !isCard.current && scannedCode(event);
    return !isForField && !isForDialog;
  });

  useFirstPageKeys((event) => press(event));
  useEffect(() => listenToDialogs('screen', (event, dialog) => press(event, dialog)), []);
}

/**
 * Where codes don't belong, a hand types names, and numbers without letters. It pauses somewhere, though a key "00" sends two digits.
 * Some scales type the weight at once, with its "kg".
 */
function mayBeTyped(event: KeyboardEvent, text: string, field: Element): boolean {
  const isNumber = !takesCodes(field);
  if (!isNumber && !field.matches('[data-typed-by-hand]:not([data-password])')) return true;
  if (isNumber && /\p{L}/u.test(text.replace(/kg$/i, ''))) return false;
  const quick = typedBefore(keysUntil(event), isCharacter, PACE_OF_NO_HAND);
  return text.length <= 3 || quick.length < text.length || field.matches('[data-number="weight"]');
}

/** Until a dialog that has just appeared has the focus, what is scanned goes on where it went before. */
function isOpening(dialog: Element | undefined): boolean {
  return dialog !== undefined && !dialog.contains(document.activeElement);
}
