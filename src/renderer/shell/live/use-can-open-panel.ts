import { isMenuVisible, useMenuAccess } from '../routing/menu-access.ts';
import { menuTable } from '../routing/menu-table.ts';
import { useMobileViewport } from '../use-mobile-viewport.ts';

/** Whether a menu leads the user to the delivery panel. A phone's has none. */
export function useCanOpenPanel(): boolean {
  const access = useMenuAccess();
  const item = menuTable.find(({ key }) => key === 'delivery');
  return !useMobileViewport() && item !== undefined && isMenuVisible(item, access);
}
