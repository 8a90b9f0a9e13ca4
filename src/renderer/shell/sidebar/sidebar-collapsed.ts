import { useSyncExternalStore } from 'react';

const STORAGE_KEY = 'sidebar_collapsed';
const listeners = new Set<() => void>();

/** Whether the sidebar is folded away. Every page has a sidebar of its own, so this device remembers it. */
export function useSidebarCollapsed(): boolean {
  return useSyncExternalStore(subscribe, () => localStorage.getItem(STORAGE_KEY) === '1');
}

export function collapseSidebar(collapsed: boolean): void {
  localStorage.setItem(STORAGE_KEY, collapsed ? '1' : '0');
  for (const listener of listeners) listener();
}

function subscribe(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}
