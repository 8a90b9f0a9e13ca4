/*
 * Draws the bar above the orders: the way back, the store's state, the day's counts, the actions,
 * and below them the status filter and view switch. It keeps no state of its own. Filter changes
 * go straight to the list, while the view mode, dialogs and new orders are reported to the page
 * through callbacks. The counts take all orders of the day and the filter narrows only what the
 * column shows, so the two can differ.
 */
import { ArrowLeft, Bell, Motorbike, Plus, Settings, Ticket } from 'lucide-react';
import { Link } from 'wouter';
import { fitRow, GIVES_WAY } from '../../../shell/page/fit-row.ts';
import { PageButton } from '../../../shell/page/page-button.tsx';
import { SyncMark } from '../../../shell/page/sync-mark.tsx';
import { type ViewMode, ViewModeToggle } from '../../../shell/page/view-mode-toggle.tsx';
import { iconButtonClasses } from '../../../shell/ui/button-classes.ts';
import { IconButton } from '../../../shell/ui/icon-button.tsx';
import { MetricBadge } from '../../../shell/ui/metric-badge.tsx';
import { PillFilter } from '../../../shell/ui/pill-filter.tsx';
import type { DeliveryOrder } from '../../pedido-delivery-record.ts';
import { IfoodSyncButton } from '../ifood/ifood-sync-button.tsx';
import type { IfoodSync } from '../ifood/use-ifood-sync.ts';
import { countOrders, ORDER_FILTERS } from '../orders/order-status-rules.ts';
import type { DayOrders } from '../orders/use-day-orders.ts';
import { StoreStateButton } from '../settings/store-state-button.tsx';

interface PanelHeaderProps {
  list: DayOrders;
  ifood: IfoodSync;
  viewMode: ViewMode;
  onViewModeChange: (mode: ViewMode) => void;
  /**
   * Kept apart from onOpen because the page checks the store's link before it opens that dialog.
   */
  onNewOrder: () => void;
  /**
   * Takes only the two dialogs that open without a check, so the type keeps 'new-order' from
   * slipping past it.
   */
  onOpen: (dialog: 'coupons' | 'settings') => void;
}

export function PanelHeader({ list, ifood, viewMode, onViewModeChange, onNewOrder, onOpen }: PanelHeaderProps) {
  // While the day is loading, orders is undefined and the counters get an empty array, so the row
  // is complete from the first draw. The filter's flex-nowrap! is marked important so that it wins
  // over a wrap set by the component itself, and min-w-0 lets it shrink beside the view switch.
  return (
    <header className="shrink-0 border-b border-line bg-surface px-4 md:px-6">
      <div
        ref={fitRow}
        data-gives-way={GIVES_WAY.singleLine}
        className="flex min-h-16 items-center gap-x-3 gap-y-2 py-2 data-tight:flex-wrap"
      >
        <Link href="/" title="Voltar" aria-label="Voltar" className={iconButtonClasses('quiet', 'md', '-ml-2')}>
          <ArrowLeft />
        </Link>
        <span className="flex size-10 shrink-0 items-center justify-center rounded-control bg-linear-to-br from-accent to-violet text-white max-sm:hidden">
          <Motorbike className="size-5" />
        </span>
        <div className="shrink-0 whitespace-nowrap">
          <h1 className="text-lg leading-6 font-semibold">Delivery</h1>
          <p className="text-xs text-ink-muted max-sm:hidden">Gestão de Pedidos</p>
        </div>
        <StoreStateButton now={new Date(list.tick)} takesIfoodOrders={ifood.isActive} />
        <Counters orders={list.orders ?? []} />
        <span className="ml-auto flex">
          <SyncMark isFetching={list.query.isFetching} hasFailed={list.hasFailed} />
        </span>
        <div className="flex shrink-0 items-center gap-1.5">
          <PageButton variant="primary" icon={<Plus />} onClick={onNewOrder}>
            Novo pedido
          </PageButton>
          <IfoodSyncButton ifood={ifood} />
          <PageButton icon={<Ticket />} onClick={() => onOpen('coupons')}>
            Cupons
          </PageButton>
          <IconButton label="Configurações" variant="secondary" onClick={() => onOpen('settings')}>
            <Settings />
          </IconButton>
        </div>
      </div>
      <div className="flex items-center gap-4 pb-3">
        <PillFilter
          label="Status"
          choices={filters}
          value={list.filter}
          onValueChange={list.setFilter}
          className="min-w-0 flex-1 flex-nowrap! *:bg-sunken *:shadow-none"
        />
        <ViewModeToggle viewMode={viewMode} onViewModeChange={onViewModeChange} />
      </div>
    </header>
  );
}

/**
 * Built once when the module loads, so the choices are the same array on each draw. PanelHeader
 * stands above it but reads it only when drawn, after the module has run. Only 'atrasado' gets a
 * dot, which turns white inside the checked pill; for the others icon is false and React draws
 * nothing.
 */
const filters = ORDER_FILTERS.map((choice) => ({
  ...choice,
  icon: choice.value === 'atrasado' && <span className="size-2 rounded-full bg-danger in-aria-checked:bg-white" />,
}));

/** Of the whole day, whatever the filter shows. */
function Counters({ orders }: { orders: readonly DeliveryOrder[] }) {
  // Counted anew on each draw from the orders handed in, so there is no stored count to keep in
  // step.
  const counts = countOrders(orders);
  // The comparisons with 0 matter: a bare count before && would print a 0. With 1 new order the
  // badge reads '1 novo', with 2 '2 novos', with none it is left out; the total stays even at 0.
  return (
    <div className="flex shrink-0 gap-1.5 max-sm:hidden">
      {counts.new > 0 && (
        <MetricBadge color="amber" icon={<Bell className="animate-pulse" />}>
          {counts.new} {counts.new > 1 ? 'novos' : 'novo'}
        </MetricBadge>
      )}
      {counts.inProgress > 0 && <MetricBadge color="blue">{counts.inProgress} em andamento</MetricBadge>}
      <MetricBadge>{counts.total} total</MetricBadge>
    </div>
  );
}
