import { ChevronRight } from 'lucide-react';
import { memo } from 'react';
import { queryClient } from '../data/query-client.ts';
import { notifyAuthChanged } from '../data/session/session-store.ts';
import { useCompanyChoice } from './company/current-company.ts';
import { CompanySwitcher } from './sidebar/company-switcher.tsx';
import { toggleSidebar, useSidebarCollapsed } from './sidebar/sidebar-collapsed.ts';
import { SidebarFooter } from './sidebar/sidebar-footer.tsx';
import { SidebarHeader } from './sidebar/sidebar-header.tsx';
import { SidebarMenus } from './sidebar/sidebar-menus.tsx';
import { classes } from './ui/classes.ts';
import { useMobileViewport } from './use-mobile-viewport.ts';

/** Stands first in every page's row, so a change of page brings a new one. Phones have a bar at the bottom instead. */
export const AppSidebar = memo(function AppSidebar() {
  const choice = useCompanyChoice(showReplacedCompany);
  const isCollapsed = useSidebarCollapsed();
  if (useMobileViewport()) return null;
  return (
    <>
      {isCollapsed && <ReopenTab />}
      <aside
        inert={isCollapsed}
        className={classes(
          'sticky top-0 h-dvh shrink-0 overflow-hidden bg-surface transition-[width,opacity] duration-300',
          isCollapsed ? 'w-0 opacity-0' : 'w-64',
        )}
      >
        <div className="flex h-full w-64 flex-col border-r border-line">
          <SidebarHeader />
          <CompanySwitcher choice={choice} />
          <SidebarMenus />
          <SidebarFooter />
        </div>
      </aside>
    </>
  );
});

/** The screens so far have asked for another company, or for none. */
function showReplacedCompany() {
  // A first reading that is still under way would be awaited instead of repeated.
  void queryClient.cancelQueries();
  notifyAuthChanged();
  void queryClient.invalidateQueries();
}

function ReopenTab() {
  return (
    <button
      type="button"
      aria-label="Abrir menu"
      title="Abrir menu"
      data-sidebar-toggle
      onClick={() => toggleSidebar(false)}
      className="fixed bottom-[65px] left-0 z-10 flex h-10 w-6 items-center justify-center rounded-r-control bg-surface text-ink-muted shadow-menu hover:bg-sunken hover:text-ink"
    >
      <ChevronRight className="size-4" />
    </button>
  );
}
