/*
 * Renders the collapsible finance section of the sidebar: a heading button and, while open, a
 * nested row for each visible menu. The current path decides the heading's highlight and whether
 * the group starts open; after that the user can toggle it by hand.
 */
import { ChevronDown, CircleDollarSign } from 'lucide-react';
import { useEffect, useId, useState } from 'react';
import { useLocation } from 'wouter';
import { isFinanceMenuVisible, type MenuAccess } from '../routing/menu-access.ts';
import { menusForSection } from '../routing/menu-table.ts';
import { comparablePath } from '../routing/route-path.ts';
import { bringIntoView } from '../ui/bring-into-view.ts';
import { classes } from '../ui/classes.ts';
import { closedRowClasses, openRowClasses, SidebarRow, sidebarRowClasses } from './sidebar-row.tsx';

const sidebarFinanceMenus = menusForSection('finance', 'desktop');

/** Opens by itself on its own pages. */
export function FinanceGroup({ access }: { access: MenuAccess }) {
  const path = comparablePath(useLocation()[0]);
  const isOnOwnPage = sidebarFinanceMenus.some(({ href }) => href === path);
  const [isOpen, setIsOpen] = useState(isOnOwnPage);
  const listId = useId();
  // Covers a move onto a finance page after mounting, since useState takes its initial value only
  // once. The effect runs again only when isOnOwnPage changes, so a group closed by hand on such a
  // page stays closed, and leaving the page doesn't fold it.
  useEffect(() => {
    if (isOnOwnPage) setIsOpen(true);
  }, [isOnOwnPage]);

  const items = sidebarFinanceMenus.filter((item) => isFinanceMenuVisible(item, access));
  // Has to stay below the hooks: React needs them to run in the same order on every render, and
  // access may change in between.
  if (items.length === 0) return null;
  return (
    <>
      <button
        type="button"
        aria-expanded={isOpen}
        aria-controls={isOpen ? listId : undefined}
        onClick={() => setIsOpen(!isOpen)}
        className={classes(sidebarRowClasses, 'text-sm', isOnOwnPage ? openRowClasses : closedRowClasses)}
      >
        <CircleDollarSign className="size-5" />
        <span className="flex-1">Financeiro</span>
        <ChevronDown className={classes('size-4 transition-transform', isOpen && 'rotate-180')} />
      </button>
      {isOpen && (
        <div id={listId} ref={bringIntoView}>
          {items.map((item) => (
            <SidebarRow key={item.key} item={item} nested />
          ))}
        </div>
      )}
    </>
  );
}
