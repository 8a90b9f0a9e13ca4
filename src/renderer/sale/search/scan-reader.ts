import { isScannerPace } from '../../shell/ui/scanner-pace.ts';

/** Tells a scanner from a hand: eight digits or more at its pace, then Enter. */
export function createScanReader() {
  let digits = '';
  let lastDigitAt = 0;

  return function read({ key, timeStamp, repeat }: Pick<KeyboardEvent, 'key' | 'timeStamp' | 'repeat'>): ScanReading {
    // Some layouts need Shift for a digit.
    if (key === 'Shift') return { startsBurst: false, code: null };

    if (/^\d$/.test(key) && !repeat) {
      const startsBurst = digits === '' || !isScannerPace(lastDigitAt, timeStamp);
      digits = startsBurst ? key : digits + key;
      lastDigitAt = timeStamp;
      return { startsBurst, code: null };
    }
    // A hand that has typed a phone may go on by mouse, and press Enter much later.
    const isEnded = key === 'Enter' && isScannerPace(lastDigitAt, timeStamp);
    const code = isEnded && digits.length >= SHORTEST_BARCODE ? digits : null;
    digits = '';
    return { startsBurst: false, code };
  };
}

export interface ScanReading {
  /** The key is a digit that may turn out to be the first of a code. */
  startsBurst: boolean;
  /** The key is the Enter that ends this code. */
  code: string | null;
}

const SHORTEST_BARCODE = 8;
