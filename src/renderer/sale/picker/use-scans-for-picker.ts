import type { RefObject } from 'react';
import { flushSync } from 'react-dom';
import { useDialogKeys } from '../../shell/keys/dialog-keys.ts';
import { useFirstPageKeys } from '../../shell/keys/page-keys.ts';
import { takeScan, takesCodes } from '../../shell/keys/stray-scans.ts';
import { pressAll } from '../../shell/keys/type-ahead.ts';

/**
 * For a dialog or page that lists articles, and closes the picker after each: what is scanned next is picked as well. The answered
 * ref goes on the button that opens the picker.
 */
export function useScansForPicker(): RefObject<HTMLButtonElement | null> {
  const opener = useDialogKeys<HTMLButtonElement>(pick, 'scans');
  // Such a page has fields for a device's serial number.
  useFirstPageKeys((event) => !takesCodes(event.target) && pick(event));

  function pick(event: KeyboardEvent): boolean {
    const code = takeScan(event);
    // A form that is being saved has locked it.
    if (!code || !opener.current?.matches(':enabled:not([inert] *)')) return false;
    flushSync(() => opener.current?.click());
    pressAll([...code, 'Enter'].map((key) => new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true })));
    return true;
  }

  return opener;
}
