import { flushSync } from 'react-dom';
import { isDialogOpen } from '../../shell/ui/dialogs/open-dialogs.ts';

/**
 * Opens the payment, or a line's dialog, once `ready` has come. What a cashier types meanwhile is meant for it and gets there
 * then, unless another dialog has asked something in between, or `ready` answers false: the sale then isn't the one that they meant.
 */
export async function openWithTypeAhead(ready: Promise<boolean>, open: () => boolean): Promise<void> {
  let keys: KeyboardEvent[] = [];
  const waiting = new AbortController();
  const listening = { capture: true, signal: waiting.signal };

  function forgetForDialog() {
    if (isDialogOpen()) keys = [];
  }

  function hold(event: KeyboardEvent) {
    if (isDialogOpen() || event.ctrlKey || event.altKey || event.metaKey) return;
    if (!event.repeat) keys.push(copyOf(event));
    event.preventDefault();
    event.stopImmediatePropagation();
  }

  window.addEventListener('keydown', hold, listening);
  window.addEventListener('focusin', forgetForDialog, listening);
  const isAsMeant = await ready;
  waiting.abort();
  if (!flushSync(open) || !isAsMeant) return;

  for (const key of keys) {
    if (!flushSync(() => press(key))) return;
  }
}

/** Made at once, it keeps the key's time, by which a scanner is told from a hand. */
function copyOf({ key }: KeyboardEvent): KeyboardEvent {
  return new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true });
}

/** The browser neither types nor clicks for a key that a script sends. What can't be done for it ends the row. */
function press(event: KeyboardEvent): boolean {
  const { key } = event;
  const focused = document.activeElement ?? document.body;
  const isTaken = !focused.dispatchEvent(event);
  if (isTaken) return true;
  return key.length === 1 && focused instanceof HTMLInputElement && document.execCommand('insertText', false, key);
}
