import { useEffect } from 'react';
import { playNotificationSound, testNotificationSound } from './notification-sound.ts';
import { stayLoaded } from './stay-loaded.ts';

const RING_MS = 4000;

/** The sound for new orders of the board that is on the screen; null for a silent one. */
let shownBoard: string | null | undefined;

/** For a board that hangs in the kitchen or by the door all evening, and tells of orders by its sound. It outlives its login. */
export function useWatchedBoard(sound: string | null): void {
  useEffect(() => {
    shownBoard = sound;
    if (sound) testNotificationSound();
    return () => {
      shownBoard = undefined;
    };
  }, [sound]);
  useEffect(stayLoaded, []);
}

export const isBoardWatched = () => shownBoard !== undefined;

/** Nobody looks at the board while it works: it calls for them until the answered function is called. */
export function ringForHelp(): () => void {
  const ring = () => shownBoard && playNotificationSound(shownBoard);
  ring();
  const timer = setInterval(ring, RING_MS);
  return () => clearInterval(timer);
}
