import { useRef } from 'react';
import { refuseScan } from '../../../sale/search/stray-scans.ts';
import { isScannerPace } from '../scanner-pace.ts';

/**
 * For dialogs that open by themselves, maybe while the next customer's goods are being scanned. The answered function is
 * given every key, and tells the Enter that nobody meant for the dialog: a scanner's, or one still held down.
 */
export function useStrayEnter(): (event: KeyboardEvent) => boolean {
  const lastTypedAt = useRef(Number.NEGATIVE_INFINITY);
  return (event) => {
    const { key, repeat, timeStamp } = event;
    const isScanned = isScannerPace(lastTypedAt.current, timeStamp);
    if (key.length === 1 || key === 'Enter') lastTypedAt.current = timeStamp;
    return refuseScan(event) || (key === 'Enter' && (isScanned || repeat));
  };
}
