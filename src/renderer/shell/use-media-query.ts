import { useSyncExternalStore } from 'react';

/** Makes a hook that tells whether the query matches the window, followed as it changes. */
export function mediaQueryHook(query: string): () => boolean {
  const list = window.matchMedia(query);
  function subscribe(listener: () => void): () => void {
    list.addEventListener('change', listener);
    return () => list.removeEventListener('change', listener);
  }
  return () => useSyncExternalStore(subscribe, () => list.matches);
}
