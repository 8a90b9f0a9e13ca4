import { useEffect, useState } from 'react';
import { isDialogOpen } from './open-dialogs.ts';
import { keysRestedFor } from './presses.ts';

const TYPING_PAUSE_MS = 1000;

/**
 * For a dialog that opens by itself: it waits until no other is open and the keyboard rests, or it would take keys and clicks that
 * were meant for something else. `goesFirst`: nothing can be done in the others before this one is answered.
 */
export function useDialogTurn(isWanted: boolean, { goesFirst = false } = {}): boolean {
  const [hasTurn, setHasTurn] = useState(false);

  useEffect(() => {
    if (!isWanted) return;
    let timer: ReturnType<typeof setTimeout> | undefined;
    function takeTurn() {
      clearTimeout(timer);
      const pauseLeft = TYPING_PAUSE_MS - keysRestedFor();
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
  }, [isWanted, goesFirst]);

  return isWanted && hasTurn;
}
