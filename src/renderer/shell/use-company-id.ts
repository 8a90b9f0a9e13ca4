import { useSyncExternalStore } from 'react';
import { getCompanyId } from '../data/session/session.ts';
import { getAuthChangedEventName } from '../data/session/session-store.ts';

/** The company that the user works in, as soon as another is stored; empty before one is chosen. */
export function useCompanyId(): string {
  return useSyncExternalStore(subscribe, getCompanyId);
}

function subscribe(listener: () => void): () => void {
  const events = [getAuthChangedEventName(), 'storage'];
  for (const event of events) window.addEventListener(event, listener);
  return () => {
    for (const event of events) window.removeEventListener(event, listener);
  };
}
