import { useEffect, useState } from 'react';
import { isDialogOpen } from './open-dialogs.ts';
import { keysRestedFor, wasLastKeyOverDialog } from './presses.ts';

const TYPING_PAUSE_MS = 1000;

/**
 * For a dialog that opens by itself: it waits until no other is open and the keyboard rests, or it would take keys and clicks that
 * were meant for something else. `goesFirst`: nothing can be done in the others before this one is answered.
 * `pauseAfterDialogMs`: how long the keyboard must rest after a key that was another dialog's, such as the F2 that ends a sale.
 */
export function useDialogTurn(
  isWanted: boolean,
  { goesFirst = false, pauseAfterDialogMs = TYPING_PAUSE_MS } = {},
): boolean {
  const [hasTurn, setHasTurn] = useState(false);

  useEffect(() => {
    if (!isWanted) return;
    let timer: ReturnType<typeof setTimeout> | undefined;
    function takeTurn() {
      clearTimeout(timer);
      const pauseMs = wasLastKeyOverDialog() ? pauseAfterDialogMs : TYPING_PAUSE_MS;
      const pauseLeft = pauseMs - keysRestedFor();
      if (pauseLeft > 0) timer = setTimeout(takeTurn, pauseLeft);
      else if (goesFirst || !isDialogOpen()) setHasTurn(true);
    }
    const dialogs = new MutationObserver(takeTurn);
    dialogs.observe(document.body, { childList: true });
    // Not at once: a dialog that has made way for a key has yet to press it.
    timer = setTimeout(takeTurn);
    return () => {
      clearTimeout(timer);
      dialogs.disconnect();
      setHasTurn(false);
    };
  }, [isWanted, goesFirst, pauseAfterDialogMs]);

  return isWanted && hasTurn;
}
