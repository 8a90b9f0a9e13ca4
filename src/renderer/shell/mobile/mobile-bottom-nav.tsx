import { LayoutGrid } from 'lucide-react';
import { useState } from 'react';
import { useLocation } from 'wouter';
import { useMenuAccess } from '../routing/menu-access.ts';
import { useTouchedScreensAhead } from '../routing/use-screens-ahead.ts';
import { classes } from '../ui/classes.ts';
import { MobileMenuLink } from './mobile-menu-link.tsx';
import { isMobileMenuActive, sheetMenus } from './mobile-menus.ts';
import { MoreSheet } from './more-sheet.tsx';
import { useBarMenus } from './use-bar-menus.ts';

export function MobileBottomNav() {
  const access = useMenuAccess();
  const [path] = useLocation();
  const [isSheetOpen, setIsSheetOpen] = useState(false);
  const bar = useBarMenus(access);
  const more = sheetMenus(access);
  const isMoreActive = isSheetOpen || more.some((menu) => isMobileMenuActive(menu, path));
  useTouchedScreensAhead(isSheetOpen ? more : bar);

  return (
    <>
      <nav
        aria-label="Menu"
        className={classes(
          'flex h-nav shrink-0 border-t border-line bg-surface in-data-typing:hidden',
          isSheetOpen && 'invisible',
        )}
      >
        {bar.map((menu) => {
          const isActive = isMobileMenuActive(menu, path);
          return (
            <MobileMenuLink
              key={menu.name}
              menu={menu}
              isActive={isActive}
              className={classes(itemClasses, isActive && 'text-accent')}
              iconClassName={classes(iconClasses, isActive && 'bg-accent-soft')}
            />
          );
        })}
        <button
          type="button"
          aria-haspopup="dialog"
          onClick={() => setIsSheetOpen(true)}
          className={classes(itemClasses, isMoreActive && 'text-accent')}
        >
          <span className={classes(iconClasses, isMoreActive && 'bg-accent-soft')}>
            <LayoutGrid className="size-5" />
          </span>
          Mais
        </button>
      </nav>
      <MoreSheet open={isSheetOpen} onOpenChange={setIsSheetOpen} menus={more} />
    </>
  );
}

const itemClasses =
  'flex flex-1 flex-col items-center justify-center gap-1 text-2xs font-medium text-ink-muted -outline-offset-2!';
const iconClasses = 'flex h-7 w-14 items-center justify-center rounded-full';
