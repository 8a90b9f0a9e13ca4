import { useSyncExternalStore } from 'react';

const narrow = window.matchMedia('(width < 768px)');

/** Whether the window has a phone's width, followed as it changes. */
export function useMobileViewport(): boolean {
  return useSyncExternalStore(subscribe, () => narrow.matches);
}

function subscribe(listener: () => void): () => void {
  narrow.addEventListener('change', listener);
  return () => narrow.removeEventListener('change', listener);
}
