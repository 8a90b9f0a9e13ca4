/*
 * Draws the listed orders as a table, the denser of the two views. The table turns the selected id
 * and the ringing set into booleans for each row, so a change of either redraws only the rows it
 * touches, as long as onSelect stays the same function.
 */
import { memo } from 'react';
import { openingProps } from '../../../shell/page/table-layout.ts';
import { Cell, HeadCell, TableHead, TableRow } from '../../../shell/ui/tables/table.tsx';
import type { DeliveryOrder } from '../../pedido-delivery-record.ts';
import { OrderOriginBadge, OrderStatusBadge } from '../orders/order-badges.tsx';
import { type OrderEntryProps, RingingMark } from './order-card.tsx';

interface OrdersTableProps extends Pick<OrderEntryProps, 'onSelect'> {
  orders: readonly DeliveryOrder[];
  selectedId: string;
  ringing: ReadonlySet<string>;
}

export function OrdersTable({ orders, selectedId, ringing, onSelect }: OrdersTableProps) {
  // The wrapper clips instead of hiding overflow, because a hidden one would become the scroll
  // container and the sticky head would no longer stick to the column's scrolling.
  return (
    <div className="overflow-clip rounded-card bg-surface shadow-card">
      <table className="w-full text-sm">
        <TableHead className="sticky -top-px z-10">
          <HeadCell>Pedido</HeadCell>
          <HeadCell>Origem</HeadCell>
          <HeadCell className="w-full">Cliente</HeadCell>
          <HeadCell>Status</HeadCell>
        </TableHead>
        <tbody>
          {orders.map((pedido) => (
            <OrderRow
              key={pedido.id}
              pedido={pedido}
              isSelected={pedido.id === selectedId}
              isRinging={ringing.has(pedido.id)}
              onSelect={onSelect}
            />
          ))}
        </tbody>
      </table>
    </div>
  );
}

const OrderRow = memo(function OrderRow({ pedido, isSelected, isRinging, onSelect }: OrderEntryProps) {
  // The helper is called twice because the two ways of opening differ in the flag: the click comes
  // from this call with false, the key handler from the next with true.
  const { tabIndex, onClick } = openingProps(() => onSelect(pedido, false));
  const { onKeyDown } = openingProps(() => onSelect(pedido, true));
  // The client cell's max-w-0 keeps a long name from widening the table; its head cell's w-full
  // gives it the room the other columns leave.
  return (
    <TableRow
      selected={isSelected}
      tabIndex={tabIndex}
      onClick={onClick}
      onKeyDown={onKeyDown}
      className="cursor-pointer focus-visible:-outline-offset-2"
    >
      <Cell>
        <span className="flex items-center gap-1.5 font-semibold text-ink tabular-nums">
          #{pedido.numero_pedido}
          {isRinging && <RingingMark />}
        </span>
      </Cell>
      <Cell>
        <OrderOriginBadge pedido={pedido} />
      </Cell>
      <Cell className="max-w-0" title={pedido.cliente_nome}>
        <span className="line-clamp-2 wrap-anywhere xl:line-clamp-1">{pedido.cliente_nome}</span>
      </Cell>
      <Cell className="*:max-w-30 xl:*:max-w-36">
        <OrderStatusBadge pedido={pedido} />
      </Cell>
    </TableRow>
  );
});
