import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { ClipboardCheck, Plus, Settings2 } from 'lucide-react';
import { useMemo, useState } from 'react';
import { BoardSkeleton } from '../../shell/board/board-skeleton.tsx';
import { ActionButton } from '../../shell/page/action.tsx';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { PageFrame } from '../../shell/page/page-frame.tsx';
import { PageHeader, type PageMetric } from '../../shell/page/page-header.tsx';
import { SearchFilterBar } from '../../shell/page/search-filter-bar.tsx';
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
  const [chosen, setChosen] = useState(ALL);
  const [dialog, setDialog] = useState<OpenOrderDialog | null>(null);

  const status_id = chosen === ALL ? undefined : chosen;
  const query = useQuery({
    ...pedidosQuery({ search, status_id, page: 1, perPage: 200 }),
    placeholderData: keepPreviousData,
  });
  const orders = useLastRead(query.data?.data);
  const statusQuery = useQuery(statusPedidosQuery());
  const statuses = statusQuery.data ?? none;
  const columns = useMemo(
    () => boardColumns(statuses).filter(({ id }) => !status_id || id === status_id),
    [statuses, status_id],
  );

  const conversion = useOrderConversion(statuses, (id) => setDialog({ kind: 'convertedQuote', id }));

  return (
    <PageFrame
      header={
        <PageHeader
          icon={ClipboardCheck}
          title="Pedidos"
          subtitle="Registro inicial do cliente (medição, projeto e orçamento)"
          isFetching={query.isFetching}
          metrics={orders && metricsOf(orders, statuses)}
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
            value={chosen}
            onValueChange={setChosen}
            options={[
              { value: ALL, label: 'Todos' },
              ...statuses.filter(isShownStatus).map(({ id, descricao }) => ({ value: id, label: descricao })),
            ]}
            className="sm:w-60"
          />
        </div>
      }
    >
      {statusQuery.data && orders ? (
        <>
          <FailedReadNotice query={query}>Não foi possível carregar os pedidos.</FailedReadNotice>
          <OrdersBoard
            orders={orders}
            columns={columns}
            statuses={statuses}
            isConverting={conversion.isConverting}
            onOpen={setDialog}
          />
        </>
      ) : query.isError || statusQuery.isError ? (
        <ErrorState
          title="Não foi possível carregar os pedidos."
          retrying={query.isFetching || statusQuery.isFetching}
          onRetry={() => {
            void query.refetch();
            void statusQuery.refetch();
          }}
        />
      ) : (
        <BoardSkeleton />
      )}
      <OrderDialogs open={dialog} onOpen={setDialog} conversion={conversion} />
    </PageFrame>
  );
}

const ALL = 'todos';
const none: readonly StatusPedido[] = [];

/** After a failed read the board keeps what it has. */
function useLastRead(orders: readonly Pedido[] | undefined) {
  const [last, setLast] = useState(orders);
  if (orders && orders !== last) setLast(orders);
  return orders ?? last;
}

function metricsOf(orders: readonly Pedido[], statuses: readonly StatusPedido[]): PageMetric[] {
  const at = (code: OrderCode) => orders.filter((pedido) => isPedidoAtCode(pedido, code, statuses)).length;
  const counts: PageMetric[] = [
    { label: 'novos', value: at('novo'), color: 'blue' },
    { label: 'orçamento', value: at('orcamento'), color: 'orange' },
    { label: 'aprovados', value: at('aprovado'), color: 'blue' },
    { label: 'finalizados', value: at('finalizado'), color: 'slate' },
  ];
  return [
    { label: 'total', value: orders.length, color: 'slate' },
    ...counts.map((metric) => ({ ...metric, hidden: metric.value === 0 })),
  ];
}
