/*
 * Renders the top of the sidebar: a link to "/" with the icon and product name, and the
 * notifications bell. The version beside "PDV" comes from the desktop bridge through a query, and
 * is left out while it isn't known or where there is no bridge.
 */
import { queryOptions, useQuery } from '@tanstack/react-query';
import { Link } from 'wouter';
import { getDesktopBridge } from '../../data/desktop-bridge.ts';
import { NotificationsBell } from '../notices/notifications-bell.tsx';
import { CashRegister } from '../ui/cash-register.tsx';

export function SidebarHeader() {
  const { data: appInfo } = useQuery(appInfoQuery());
  return (
    <header data-sidebar-header className="flex h-strip shrink-0 items-center border-b border-line px-4">
      <Link href="/" className="flex min-w-0 flex-1 items-center gap-3 rounded-control">
        <span className="flex size-10 shrink-0 items-center justify-center rounded-control bg-accent text-white">
          <CashRegister className="size-6" />
        </span>
        <span className="min-w-0">
          <strong className="block text-base leading-5 font-semibold">Tolvarin</strong>
          <span className="block truncate text-xs text-ink-muted">
            PDV{appInfo?.version && ` · v${appInfo.version}`}
          </span>
        </span>
      </Link>
      <div className="-mr-2">
        <NotificationsBell />
      </div>
    </header>
  );
}

/** Only the desktop edition has a version. */
const appInfoQuery = () =>
  queryOptions({
    queryKey: ['app-info'],
    // A query function may not resolve to undefined, so a missing answer becomes null. With the
    // infinite staleTime below, an answer in the cache is never refetched for its age.
    queryFn: async () => (await getDesktopBridge()?.getAppInfo()) ?? null,
    enabled: getDesktopBridge() !== undefined,
    staleTime: Number.POSITIVE_INFINITY,
    retry: false,
  });
