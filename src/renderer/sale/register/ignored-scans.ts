import { useRef, useState } from 'react';
import { useDialogKeys } from '../../shell/ui/dialogs/dialog-keys.ts';
import { createHastyReader } from '../../shell/ui/dialogs/hasty-keys.ts';
import { createScanReader } from '../search/scan-reader.ts';
import { EAN_LENGTH, tellRefusedScan } from '../search/stray-scans.ts';

/**
 * An article scanned over a dialog about money must neither answer it nor go into the drawer as billions: its Enter is
 * dropped, and an amount gets back what it was. Nor does the second Enter of a double press answer what the first one opened.
 * The answered ref goes on something inside the dialog. It stays empty while keys wait for the next dialog, which ignores the scan then.
 */
export function useIgnoredScans(centavos: number | null = null, restore?: (centavos: number | null) => void) {
  const [isHasty] = useState(createHastyReader);
  const endsScan = useUndoneScans(() => () => {
    restore?.(centavos);
    tellRefusedScan();
  });
  return useDialogKeys((event) => {
    const isScanned = endsScan(event);
    return isHasty(event) || isScanned;
  });
}

/**
 * Only its Enter tells a scan from typing, and by then the digits have acted. `remember` runs before the first of them and
 * answers the way back. The answered function is given every key, and tells that Enter.
 */
export function useUndoneScans(remember: () => () => void): (event: KeyboardEvent) => boolean {
  const [read] = useState(createScanReader);
  const undo = useRef(() => {});
  return (event) => {
    const { startsBurst, code } = read(event);
    if (startsBurst) undo.current = remember();
    // Quick hands type a password of digits at a scanner's pace, such as a date of birth.
    const isPassword = event.target instanceof HTMLInputElement && 'password' in event.target.dataset;
    if (!code || (isPassword && code.length !== EAN_LENGTH)) return false;
    undo.current();
    return true;
  };
}
