import { type ComponentType, lazy } from 'react';

let loadedCount = 0;
const listeners = new Set<() => void>();

/** A file's component of that name, loaded when it is drawn for the first time. */
export function lazyComponent<File, Name extends keyof File>(load: () => Promise<File>, name: Name): File[Name] {
  return lazy(async () => {
    const file = await load();
    // React itself takes the component first.
    setTimeout(tellLoaded);
    return { default: file[name] as ComponentType };
  }) as File[Name];
}

/** How many components have been loaded, for who waits for one. */
export const lazyLoads = {
  count: () => loadedCount,
  subscribe(listener: () => void) {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
};

function tellLoaded(): void {
  loadedCount++;
  for (const listener of listeners) listener();
}
