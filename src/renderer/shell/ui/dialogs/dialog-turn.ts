import { useEffect, useState } from 'react';
import { isDialogOpen } from './open-dialogs.ts';

/** For a dialog that opens by itself: it waits until no other is open, or it would take that one's keys and clicks. */
export function useDialogTurn(isWanted: boolean): boolean {
  const [hasTurn, setHasTurn] = useState(false);

  useEffect(() => {
    if (!isWanted) return;
    const takeTurn = () => !isDialogOpen() && setHasTurn(true);
    const dialogs = new MutationObserver(takeTurn);
    dialogs.observe(document.body, { childList: true });
    takeTurn();
    return () => {
      dialogs.disconnect();
      setHasTurn(false);
    };
  }, [isWanted]);

  return isWanted && hasTurn;
}
