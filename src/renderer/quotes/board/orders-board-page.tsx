/*
 * Reads the statuses and the pedidos, and lays them out as a board with search, status filter,
 * metrics and dialogs. The search text and the chosen status go into the pedidos query, while the
 * columns are worked out here from the statuses. A single dialog state is shared by the header
 * buttons, the board and the conversion of quotes, so one dialog is open at a time. The board
 * appears once both reads have given data, and after that a failed read of pedidos shows a notice
 * above it.
 */
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { ClipboardCheck, Plus, Settings2 } from 'lucide-react';
import { useMemo, useState } from 'react';
import { BoardSkeleton } from '../../shell/board/board-skeleton.tsx';
import { ActionButton } from '../../shell/page/action.tsx';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { PageFrame } from '../../shell/page/page-frame.tsx';
import { PageHeader, type PageMetric } from '../../shell/page/page-header.tsx';
import { SearchFilterBar } from '../../shell/page/search-filter-bar.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { FilterSelect } from '../../shell/ui/fields/filter-select.tsx';
import { boardColumns, isPedidoAtCode, isShownStatus, type OrderCode } from './board-rules.ts';
import { type OpenOrderDialog, OrderDialogs } from './order-dialogs.tsx';
import { OrdersBoard } from './orders-board.tsx';
import type { Pedido, StatusPedido } from './pedido-record.ts';
import { pedidosQuery, statusPedidosQuery } from './pedidos.ts';
import { useOrderConversion } from './use-order-conversion.ts';

/** The company's jobs, from the first contact with a customer until they are done. */
export function OrdersBoardPage() {
  const [search, setSearch] = useState('');
  // Holds what was picked in the filter, which may no longer exist. Use status_id below for
  // reading and showing, since it is undefined both for ALL and for a status that is not offered
  // any more.
  const [chosen, setChosen] = useState(ALL);
  const [dialog, setDialog] = useState<OpenOrderDialog | null>(null);

  const statusQuery = useQuery(statusPedidosQuery());
  const statuses = statusQuery.data ?? none;
  const offered = statuses.filter(isShownStatus);
  // A status that has been deleted since filters nothing.
  const status_id = offered.find(({ id }) => id === chosen)?.id;
  // Each change of search or status is a new key with no data of its own, so the previous rows
  // stay as placeholder until the answer comes. Without that the board would lose its rows while
  // the user types. It asks for one page of 200, and the metrics count the rows received, not the
  // answer's total.
  const query = useQuery({
    ...pedidosQuery({ search, status_id, page: 1, perPage: 200 }),
    placeholderData: keepPreviousData,
  });
  // Placeholder data goes away when the read for a new key fails, and then the last rows that were
  // read take its place.
  const orders = useLastRead(query.data?.data);
  // With a status chosen just its column is left. A status can be offered in the filter and still
  // have no column, which leaves no columns and brings up the empty state instead of a board.
  const columns = useMemo(
    () => boardColumns(statuses).filter(({ id }) => !status_id || id === status_id),
    [statuses, status_id],
  );
  const metrics = useMemo(() => orders && metricsOf(orders, statuses), [orders, statuses]);
  /** What was opened while the quote was being converted stays. */
  const conversion = useOrderConversion(statuses, (id) =>
    setDialog((open) => (open && !showsQuote(open, id) ? open : { kind: 'convertedQuote', id })),
  );

  return (
    <PageFrame
      header={
        <PageHeader
          icon={ClipboardCheck}
          title="Pedidos"
          subtitle="Registro inicial do cliente (medição, projeto e orçamento)"
          isFetching={query.isFetching}
          metrics={metrics}
          actions={
            <>
              <ActionButton
                variant="primary"
                action={{ label: 'Novo Pedido', icon: Plus, run: () => setDialog({ kind: 'customerType' }) }}
              />
              <ActionButton
                action={{ label: 'Gerenciar Status', icon: Settings2, run: () => setDialog({ kind: 'statuses' }) }}
              />
            </>
          }
        />
      }
      filters={
        <div className="flex gap-2 max-sm:flex-col">
          <div className="min-w-0 flex-1">
            <SearchFilterBar
              searchPlaceholder="Buscar por cliente, telefone ou descrição..."
              searchValue={search}
              onSearchChange={setSearch}
            />
          </div>
          <FilterSelect
            label="Status"
            value={status_id ?? ALL}
            onValueChange={setChosen}
            options={[
              { value: ALL, label: 'Todos' },
              ...offered.map(({ id, descricao }) => ({ value: id, label: descricao })),
            ]}
            className="sm:w-60"
          />
        </div>
      }
    >
      {statusQuery.data && orders ? (
        <>
          <FailedReadNotice query={query}>Não foi possível carregar os pedidos.</FailedReadNotice>
          {columns.length > 0 ? (
            <OrdersBoard
              orders={orders}
              columns={columns}
              statuses={statuses}
              isConverting={conversion.isConverting}
              onOpen={setDialog}
            />
          ) : (
            <EmptyState icon={<ClipboardCheck />} title="Pedidos cancelados não aparecem no quadro" />
          )}
        </>
      ) : query.isError || statusQuery.isError ? (
        <ErrorState
          title="Não foi possível carregar os pedidos."
          retrying={query.isFetching || statusQuery.isFetching}
          onRetry={() => {
            // Either read may be the one that failed, so both are started again.
            void query.refetch();
            void statusQuery.refetch();
          }}
        />
      ) : (
        <BoardSkeleton />
      )}
      <OrderDialogs open={dialog} onOpen={setDialog} orders={orders} conversion={conversion} />
    </PageFrame>
  );
}

/**
 * True for the dialog of the very quote that was converted, which may then give way to the
 * converted one. A dialog of another kind, or of another pedido's quote, gives false and stays
 * open.
 */
function showsQuote(dialog: OpenOrderDialog, id: string): boolean {
  return dialog.kind === 'quote' && dialog.pedido.orcamento_id === id;
}

/**
 * Stands for no filter. As it is looked up among the status ids and not found there, status_id
 * becomes undefined.
 */
const ALL = 'todos';
/**
 * One shared array, because a new [] at each render would change the dependencies of the memos
 * above and make them compute again each time until the statuses are read.
 */
const none: readonly StatusPedido[] = [];

/** After a failed read the board keeps what it has. */
function useLastRead(orders: readonly Pedido[] | undefined) {
  const [last, setLast] = useState(orders);
  // Setting state while rendering makes React render again at once, before children see the old
  // value. The comparison by reference ends it: on the second pass both are the same. Passing an
  // array built anew at each render would loop.
  if (orders && orders !== last) setLast(orders);
  return orders ?? last;
}

function metricsOf(orders: readonly Pedido[], statuses: readonly StatusPedido[]): PageMetric[] {
  // Goes through the whole list once for each code, which is why the page keeps the result in a
  // memo.
  const at = (code: OrderCode) => orders.filter((pedido) => isPedidoAtCode(pedido, code, statuses)).length;
  const counts: PageMetric[] = [
    { label: 'novos', value: at('novo'), color: 'blue' },
    { label: 'orçamento', value: at('orcamento'), color: 'orange' },
    { label: 'aprovados', value: at('aprovado'), color: 'blue' },
    { label: 'finalizados', value: at('finalizado'), color: 'slate' },
  ];
  // The total always shows, the others only above zero. With 12 pedidos, 5 of them new and 7 in
  // production, the header shows total 12 and novos 5: production has no metric, so the numbers
  // need not add up to the total.
  return [
    { label: 'total', value: orders.length, color: 'slate' },
    ...counts.map((metric) => ({ ...metric, hidden: metric.value === 0 })),
  ];
}
