import type { RefObject } from 'react';
import { flushSync } from 'react-dom';
import { useFirstPageKeys } from '../../shell/page-keys.ts';
import { useDialogKeys } from '../../shell/ui/dialogs/dialog-keys.ts';
import { pressAll } from '../../shell/ui/dialogs/type-ahead.ts';
import { scanOver, takesCodes } from '../search/stray-scans.ts';

/**
 * For a dialog or page that lists articles, and closes the picker after each: what is scanned next is picked as well. The answered
 * ref goes on the button that opens the picker.
 */
export function useScansForPicker(): RefObject<HTMLButtonElement | null> {
  const opener = useDialogKeys<HTMLButtonElement>(pick);
  useFirstPageKeys((event) => !takesCodes(event.target) && pick(event, document.body));

  function pick(event: KeyboardEvent, place: Element): boolean {
    const code = scanOver(event, place);
    // A form that is being saved has locked it.
    if (!code || !opener.current?.matches(':enabled:not([inert] *)')) return false;
    flushSync(() => opener.current?.click());
    pressAll([...code, 'Enter'].map((key) => new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true })));
    return true;
  }

  return opener;
}
