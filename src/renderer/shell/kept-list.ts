import { useMemo, useSyncExternalStore } from 'react';
import { keepText, type Place, readKeptText } from '../data/browser-memory.ts';
import { createStore } from './store.ts';

const changes = createStore(0);

/** A list that outlives a reload on this device. Whoever shows it follows its changes, those of other tabs too. */
export function keptList<Item>(key: () => string, place: Place = 'localStorage') {
  const readText = () => readKeptText(place, key());
  const read = () => parse<Item>(readText());
  return {
    read,
    change(changed: (items: readonly Item[]) => readonly Item[]): void {
      const items = changed(read());
      keepText(place, key(), items.length > 0 ? JSON.stringify(items) : '');
      changes.set(changes.get() + 1);
    },
    useItems(): readonly Item[] {
      const text = useSyncExternalStore(subscribe, readText);
      return useMemo(() => parse<Item>(text), [text]);
    },
  };
}

/** Other tabs tell of their changes by an event. */
function subscribe(listener: () => void): () => void {
  const end = changes.subscribe(listener);
  window.addEventListener('storage', listener);
  return () => {
    end();
    window.removeEventListener('storage', listener);
  };
}

function parse<Item>(text: string): readonly Item[] {
  try {
    const items = JSON.parse(text || '[]');
    return Array.isArray(items) ? items : [];
  } catch {
    return [];
  }
}
