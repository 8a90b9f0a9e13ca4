import { type ComponentType, lazy } from 'react';

const loaders = new WeakMap<object, () => Promise<unknown>>();
let loadedCount = 0;
const listeners = new Set<() => void>();

/** A file's component of that name, loaded when it is drawn for the first time. */
export function lazyComponent<File, Name extends keyof File>(load: () => Promise<File>, name: Name): File[Name] {
  const component = lazy(async () => {
    const file = await load();
    // React itself takes the component first.
    setTimeout(tellLoaded);
    return { default: file[name] as ComponentType };
  });
  loaders.set(component, load);
  return component as File[Name];
}

/**
 * Begins to load a component that will probably be drawn in a moment, once the page has drawn what it is about to. A
 * failure shows when it is drawn.
 */
export function loadAhead(component: object): void {
  setTimeout(() => {
    loaders
      .get(component)?.()
      .catch(() => undefined);
  });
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
