import { useSidebarCollapsed } from '../sidebar/sidebar-collapsed.ts';
import { mediaQueryHook } from '../use-media-query.ts';
import type { ViewMode } from './view-mode-toggle.tsx';

const useUprightTablet = mediaQueryHook('(width < 960px)');

/** For a list of many columns: beside an open menu, an upright tablet has room for cards only. */
export function useRoomyView(): ViewMode {
  const isMenuOpen = !useSidebarCollapsed();
  return useUprightTablet() && isMenuOpen ? 'card' : 'list';
}
