import { Suspense, type SuspenseProps, useSyncExternalStore } from 'react';
import { lazyLoads } from './lazy-component.ts';

/**
 * Shows what `lazyComponent` loads as soon as it is there. A plain Suspense holds it back until 300 ms after its fallback
 * appeared, unless something else draws it anew.
 */
export function LazyBoundary(props: SuspenseProps) {
  useSyncExternalStore(lazyLoads.subscribe, lazyLoads.count);
  return <Suspense {...props} />;
}
