import { SCANNER_PACE } from '../../shell/keys/presses.ts';

/** Tells a scanned card from typing. Unlike a product's, its code may be short and have letters. */
export function createCardReader() {
  let typed = '';
  let beganAt = 0;
  let lastAt = 0;
  let scannedAt = Number.NEGATIVE_INFINITY;

  return function read(
    { key, timeStamp, repeat }: Pick<KeyboardEvent, 'key' | 'timeStamp' | 'repeat'>,
    isInSearch: boolean,
  ): CardReading {
    // Capital letters need it.
    if (key === 'Shift') return { startsCode: false, isScanned: false, code: null };

    if (timeStamp - lastAt > LONGEST_PAUSE_MS) typed = '';
    lastAt = timeStamp;
    // One key may be late, and the rest of the code alone could be another guest's: the pace of all of it counts.
    const isQuick = timeStamp - beganAt < typed.length * (isInSearch ? SEARCH_PACE : SCANNER_PACE);

    if (key === 'Enter') {
      const code = isQuick && typed.length >= SHORTEST_CODE ? typed.trim() : null;
      const isScanned = code !== null || (typed === '' && timeStamp - scannedAt < SCANNER_PACE);
      typed = '';
      if (isScanned) scannedAt = timeStamp;
      return { startsCode: false, isScanned, code };
    }
    const isPart = key.length === 1 && !repeat;
    const startsCode = isPart && typed === '';
    if (startsCode) beganAt = timeStamp;
    typed = isPart ? typed + key : '';
    return { startsCode, isScanned: isPart && isQuick, code: null };
  };
}

interface CardReading {
  /** The key may turn out to be the first of a code. */
  startsCode: boolean;
  /** It follows the ones before at a scanner's pace. Some scanners end with a second Enter. */
  isScanned: boolean;
  /** The key is the Enter that ends this code. */
  code: string | null;
}

/** A hand types a table's number and Enter into the search as quickly as a slow scanner does it. */
const SEARCH_PACE = SCANNER_PACE / 2;

const SHORTEST_CODE = 2;

/** What was typed before a longer one is no part of the code. */
const LONGEST_PAUSE_MS = 500;
