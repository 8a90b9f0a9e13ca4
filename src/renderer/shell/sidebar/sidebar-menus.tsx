/*
 * Renders the scrolling list of menus that the user may see, with counts of new work, and the
 * finance group at its end. Placeholder rows stand in while the access is loading. The scroll
 * position lives in a module variable, written on each scroll and read back once the real rows are
 * there, so it outlives the component.
 */
import { isMenuVisible, useMenuAccess } from '../routing/menu-access.ts';
import { menusForSection } from '../routing/menu-table.ts';
import { MenusFailure } from '../routing/menus-failure.tsx';
import { bringIntoView } from '../ui/bring-into-view.ts';
import { FinanceGroup } from './finance-group.tsx';
import { collapseSidebar } from './sidebar-collapsed.ts';
import { SidebarRow } from './sidebar-row.tsx';
import { useNewWork } from './use-new-work.ts';

const sidebarMainMenus = menusForSection('main', 'desktop');

/** Where the list stood when a page was left: the next page has a sidebar of its own. */
let scrolledTo = 0;

export function SidebarMenus() {
  const access = useMenuAccess();
  const newWork = useNewWork(access);
  // The ref is held back while loading because the placeholders have no current row to bring into
  // view. Once it changes from undefined to restoreScroll, React calls it with the real rows in
  // place. As a module-level function it keeps its identity, so later renders don't call it again
  // and move the list under the user.
  return (
    <nav
      aria-label="Menu"
      ref={access.isLoading ? undefined : restoreScroll}
      onScroll={(event) => {
        scrolledTo = event.currentTarget.scrollTop;
      }}
      className="min-h-0 flex-1 overflow-y-auto scroll-py-2 overscroll-contain p-2"
    >
      {access.isLoading ? (
        <LoadingMenus />
      ) : (
        <>
          <MenusFailure />
          {sidebarMainMenus
            .filter((item) => isMenuVisible(item, access))
            .map((item) => (
              <SidebarRow
                key={item.key}
                item={item}
                count={newWork[item.key]?.count}
                onOpen={item.key === 'vender' ? () => collapseSidebar(true) : newWork[item.key]?.dismiss}
              />
            ))}
          <FinanceGroup access={access} />
        </>
      )}
    </nav>
  );
}

/** The open page's row wins over the old place: a page may be reached by a link, a key or its address. */
function restoreScroll(list: HTMLElement | null) {
  // React also calls the ref with null when the list goes away.
  if (!list) return;
  if (scrolledTo > 0) list.scrollTo({ top: scrolledTo });
  bringIntoView(list.querySelector('[aria-current=page]'));
}

function LoadingMenus() {
  return (
    <div role="status" aria-label="Carregando" className="animate-pulse">
      {['w-24', 'w-32', 'w-20', 'w-28', 'w-24'].map((width, row) => (
        <div key={row} className="flex h-10 items-center gap-3 px-3">
          <div className="size-5 rounded-badge bg-sunken" />
          <div className={`h-3 rounded-full bg-sunken ${width}`} />
        </div>
      ))}
    </div>
  );
}
