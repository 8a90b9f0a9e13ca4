import { useSyncExternalStore } from 'react';
import type { BaseLocationHook } from 'wouter';
import { hashPath, hashRoute } from './opened-path.ts';

interface Navigation {
  replace?: boolean;
  state?: unknown;
}

/**
 * The place in the interface, kept in the address's fragment with its query: #/orcamentos?ver=12. A query of the page's own
 * address would stay behind when the next screen has none.
 */
export const useHashLocation: BaseLocationHook = () => [useSyncExternalStore(subscribe, hashPath), navigate];

useHashLocation.searchHook = () => useSyncExternalStore(subscribe, currentSearch);
useHashLocation.hrefs = (path: string) => `#${path}`;

function navigate(to: string, { replace = false, state = null }: Navigation = {}): void {
  history[replace ? 'replaceState' : 'pushState'](state, '', `#${to}`);
}

const currentSearch = () => hashRoute().match(/\?.*/s)?.[0] ?? '';

const changes = ['hashchange', 'popstate', 'pushState', 'replaceState'];

function subscribe(listener: () => void): () => void {
  for (const change of changes) window.addEventListener(change, listener);
  return () => {
    for (const change of changes) window.removeEventListener(change, listener);
  };
}
