import { flushSync } from 'react-dom';
import { keepText, readKeptText } from '../../data/browser-memory.ts';
import { createStore, useStore } from '../store.ts';

const STORAGE_KEY = 'sidebar_collapsed';
const isCollapsed = createStore(readKeptText('localStorage', STORAGE_KEY) === '1');

/** Whether the sidebar is folded away. Every page has a sidebar of its own, so this device remembers it. */
export function useSidebarCollapsed(): boolean {
  return useStore(isCollapsed);
}

/** For the two buttons that fold it away and back: each takes the other's place, and its focus. */
export function toggleSidebar(collapsed: boolean): void {
  flushSync(() => collapseSidebar(collapsed));
  document.querySelector<HTMLElement>('[data-sidebar-toggle]:not([inert] *)')?.focus();
}

export function collapseSidebar(collapsed: boolean): void {
  keepText('localStorage', STORAGE_KEY, collapsed ? '1' : '0');
  isCollapsed.set(collapsed);
}
