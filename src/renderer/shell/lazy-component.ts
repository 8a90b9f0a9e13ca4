import { type ComponentType, createElement, lazy } from 'react';

const loaders = new WeakMap<object, () => Promise<unknown>>();
let loadedCount = 0;
const listeners = new Set<() => void>();

/** Thrown where a component that can't be loaded would stand. Once it is forgotten, the next drawing asks for the file anew. */
export class LoadFailure extends Error {
  readonly forget: () => void;

  constructor(reason: unknown, forget: () => void) {
    super('A part of the interface could not be loaded', { cause: reason });
    this.forget = forget;
  }
}

/**
 * A file's component of that name, loaded when it is drawn for the first time. This one is for whole screens: a dialog is a
 * `lazyDialog`, a part of a page a `lazyPart`.
 */
export function lazyComponent<File, Name extends keyof File>(load: () => Promise<File>, name: Name): File[Name] {
  let drawn = begin();

  function begin() {
    return lazy(async () => {
      const file = await load().catch((reason: unknown) => {
        throw new LoadFailure(reason, () => {
          drawn = begin();
        });
      });
      // React itself takes the component first.
      setTimeout(tellLoaded);
      return { default: file[name] as ComponentType };
    });
  }

  return withLoader((props: object) => createElement(drawn, props), load) as File[Name];
}

/** Lets `loadAhead` load the component. */
export function withLoader<Props>(component: ComponentType<Props>, load: () => Promise<unknown>): ComponentType<Props> {
  loaders.set(component, load);
  return component;
}

/**
 * Begins to load a component that will probably be drawn in a moment, once the page has drawn what it is about to. A
 * failure shows when it is drawn.
 */
export async function loadAhead(component: object): Promise<void> {
  await new Promise((resolve) => setTimeout(resolve));
  await loaders
    .get(component)?.()
    .catch(() => undefined);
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
