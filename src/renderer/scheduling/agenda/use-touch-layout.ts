import { useSyncExternalStore } from 'react';

const touch = window.matchMedia('(width < 768px), (pointer: coarse)');

/** Whether the agenda is laid out for fingers: on a phone, and on a tablet of any width. */
export function useTouchLayout(): boolean {
  return useSyncExternalStore(subscribe, () => touch.matches);
}

function subscribe(listener: () => void): () => void {
  touch.addEventListener('change', listener);
  return () => touch.removeEventListener('change', listener);
}
