/*
 * Renders one menu entry of the sidebar in one of two forms. A menu that is blocked offline
 * becomes plain text marked "Off", without a link; any other is a link, highlighted and brought
 * into view while its page is open. At the link's end stands the count of new work or, without
 * one, the badge from the menu table. The class strings are exported so that the finance group's
 * heading looks like the rows.
 */
import { Link, useLocation } from 'wouter';
import { useBackendStatus } from '../../data/backend-status.ts';
import { menuIcon } from '../routing/menu-icons.ts';
import type { MenuItem } from '../routing/menu-table.ts';
import { isMenuBlockedOffline } from '../routing/offline-availability.ts';
import { comparablePath } from '../routing/route-path.ts';
import { bringIntoView } from '../ui/bring-into-view.ts';
import { classes } from '../ui/classes.ts';

interface SidebarRowProps {
  item: MenuItem;
  /** New work that waits there. */
  count?: number;
  /** Inside a group. */
  nested?: boolean;
  /**
   * Runs on a click on the link; a blocked row never calls it.
   */
  onOpen?: () => void;
}

export function SidebarRow({ item, count = 0, nested = false, onOpen }: SidebarRowProps) {
  const { isBackendOnline } = useBackendStatus();
  const [path] = useLocation();
  const Icon = menuIcon(item.key);
  const label = (
    <>
      <Icon className={nested ? 'size-4' : 'size-5'} />
      <span className="min-w-0 flex-1 truncate" title={item.name}>
        {item.name}
      </span>
    </>
  );
  const place = nested ? 'pl-11 text-xs' : 'text-sm';

  if (isMenuBlockedOffline(item.key, isBackendOnline)) {
    return (
      <span aria-disabled className={classes(sidebarRowClasses, place, 'cursor-not-allowed text-ink-muted opacity-40')}>
        {label}
        <span className="rounded-badge bg-danger px-1.5 py-0.5 text-2xs font-semibold text-white">Off</span>
      </span>
    );
  }

  const shown = comparablePath(path);
  // With shown as "/pos" the comparison is made against "/", so the counter's row is the open one.
  // Any other path, such as "/clientes", is compared as it is.
  const isOpen = item.href === (COUNTER_PATHS.includes(shown) ? '/' : shown);
  return (
    <Link
      ref={isOpen ? bringIntoView : undefined}
      href={item.href}
      onClick={onOpen}
      aria-current={isOpen ? 'page' : undefined}
      className={classes(sidebarRowClasses, place, isOpen ? openRowClasses : closedRowClasses)}
    >
      {label}
      {count > 0 ? <CountBadge count={count} /> : <NewsBadge item={item} />}
    </Link>
  );
}

/** Of the counter, which the menu has at "/". Quotes and service orders arrive at the first. */
const COUNTER_PATHS = ['/pos', '/sistema'];

export const sidebarRowClasses =
  'flex h-10 w-full items-center gap-3 rounded-control px-3 text-left font-medium -outline-offset-2! [&>svg]:shrink-0';
export const openRowClasses = 'bg-accent-soft font-semibold text-accent-ink';
export const closedRowClasses = 'text-ink-muted hover:bg-sunken hover:text-ink';

function CountBadge({ count }: { count: number }) {
  return <span className="money rounded-full bg-danger px-1.5 py-0.5 text-2xs font-semibold text-white">{count}</span>;
}

function NewsBadge({ item: { badge, badgeNovoAte } }: { item: MenuItem }) {
  // Without badgeNovoAte the badge stays for good; with it, the badge is gone at the first render
  // after that moment. A date that can't be parsed gives NaN, which makes the comparison false, so
  // the badge stays.
  if (!badge || (badgeNovoAte && Date.now() > Date.parse(badgeNovoAte))) return null;
  return (
    <span className="rounded-full bg-accent-soft px-1.5 py-0.5 text-2xs font-semibold text-accent-ink">{badge}</span>
  );
}
