/*
 * Shows the orders of the chosen day as cards or as a table, under a day switcher and a button for
 * orders that wait elsewhere. The column works out those waiting orders on each draw from the list
 * and the ringing ids. Orders then picks between failure, loading, nothing to show and the two
 * views, and both views report a choice through the same onSelect.
 */
import { ClipboardList } from 'lucide-react';
import type { ViewMode } from '../../../shell/page/view-mode-toggle.tsx';
import { VirtualList } from '../../../shell/page/virtual-list.tsx';
import { Badge } from '../../../shell/ui/badge.tsx';
import { EmptyState } from '../../../shell/ui/empty-state.tsx';
import { ErrorState } from '../../../shell/ui/error-state.tsx';
import { DaySwitcher } from '../../../shell/ui/fields/day-switcher.tsx';
import { repeat, SkeletonBlock, SkeletonCard } from '../../../shell/ui/skeleton.tsx';
import { isJustPlaced } from '../orders/order-texts.ts';
import type { DayOrders } from '../orders/use-day-orders.ts';
import { waitingElsewhere } from '../orders/waiting-orders.ts';
import { DeliveryOrderCard, type OrderEntryProps } from './order-card.tsx';
import { OrdersTable } from './orders-table.tsx';
import { WaitingElsewhere } from './waiting-elsewhere.tsx';

/**
 * One row height for each card, though the cancellation and schedule badges add lines to some.
 * Changes to the card's layout have to be weighed against it.
 */
const CARD_HEIGHT = 130;

interface OrdersColumnProps extends Pick<OrderEntryProps, 'onSelect'> {
  list: DayOrders;
  viewMode: ViewMode;
  /** Orders that nobody has taken care of. */
  ringing: ReadonlySet<string>;
}

export function OrdersColumn({ list, viewMode, ringing, onSelect }: OrdersColumnProps) {
  // Before the day has loaded both arrays are undefined; empty ones let what waits in others be
  // told already.
  const { orders = [], listed = [], others, now } = list;
  // Finds hidden orders by identity, so listed has to hold the very objects of orders. With
  // copies, a ringing order in plain view would be told as missing from the list.
  const waiting = waitingElsewhere({ orders, listed, others, ringing, now });
  // The badge counts what the filter lets through, not the whole day. A cleared day is ignored, so
  // the list keeps the day it had.
  return (
    <section
      aria-label="Pedidos"
      className="flex min-h-0 w-full shrink-0 flex-col md:w-100 md:border-r md:border-line xl:w-120"
    >
      <header className="flex shrink-0 items-center justify-between gap-2 px-4 py-3 md:pl-6">
        <h2 className="flex items-center gap-2 text-base font-semibold">
          Pedidos <Badge className="rounded-full">{list.listed?.length ?? 0}</Badge>
        </h2>
        <DaySwitcher
          label="Dia"
          value={list.day}
          onValueChange={(day) => day && list.setDay(day)}
          className="max-sm:gap-1 max-sm:px-2"
        />
      </header>
      <WaitingElsewhere
        waiting={waiting}
        onShow={(pedido, isByKeyboard) => {
          // The order told here isn't among those listed, so the list is first brought to it and
          // then it is chosen like any other.
          list.bringIntoList(pedido);
          onSelect(pedido, isByKeyboard);
        }}
      />
      <div data-page-scroll className="relative min-h-0 flex-1 overflow-y-auto px-gutter-4 pt-px pb-4 md:pl-6">
        <Orders list={list} viewMode={viewMode} ringing={ringing} onSelect={onSelect} />
      </div>
    </section>
  );
}

function Orders({ list, viewMode, ringing, onSelect }: OrdersColumnProps) {
  const { orders, listed, selectedId, filter, day, now, query } = list;
  // Only a failure with nothing loaded takes over the column; when a later refresh fails, the
  // orders already there stay.
  if (!orders && list.hasFailed) {
    return (
      <ErrorState
        title="Não foi possível carregar os pedidos"
        retrying={query.isFetching}
        onRetry={() => query.refetch()}
      />
    );
  }
  if (!orders && viewMode === 'card') return <LoadingCards />;
  if (!listed?.length) {
    // The filter's raw value goes into the text: 'atrasado' gives 'Não há pedidos com status
    // "atrasado"'.
    const where = filter === 'todos' ? 'no momento' : `com status "${filter}"`;
    return <EmptyState icon={<ClipboardList />} title="Nenhum pedido" description={`Não há pedidos ${where}`} />;
  }
  if (viewMode === 'list') {
    return <OrdersTable orders={listed} selectedId={selectedId} ringing={ringing} onSelect={onSelect} />;
  }
  // Day and filter are joined so that the string changes when either does. Newness is worked out
  // here, so a card gets a boolean and isn't drawn again each time now moves on.
  return (
    <VirtualList rows={listed} rowHeight={CARD_HEIGHT} filter={`${day} ${filter}`}>
      {(pedido) => (
        <DeliveryOrderCard
          pedido={pedido}
          isSelected={pedido.id === selectedId}
          isRinging={ringing.has(pedido.id)}
          isNew={isJustPlaced(pedido.criado_em, now)}
          onSelect={onSelect}
        />
      )}
    </VirtualList>
  );
}

function LoadingCards() {
  return (
    <div role="status" aria-label="Carregando pedidos" className="flex animate-pulse flex-col gap-2">
      {repeat(4, (place) => (
        <SkeletonCard key={place} className="flex flex-col gap-3 p-3">
          <SkeletonBlock className="h-6 w-32" />
          <SkeletonBlock className="h-5 w-2/3" />
          <SkeletonBlock className="h-5 w-1/2" />
        </SkeletonCard>
      ))}
    </div>
  );
}
