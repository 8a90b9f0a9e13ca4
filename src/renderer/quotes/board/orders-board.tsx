/*
 * Draws the columns with their pedidos as cards and passes on what the user does with them. A
 * dropped card or a reordered column goes to useOrderMoves, and a click that opens something goes
 * to the page through onOpen. Finished columns show a limited number of cards that the user can
 * raise, and the other columns show all of theirs.
 */
import { Pencil } from 'lucide-react';
import { useState } from 'react';
import { Board } from '../../shell/board/board.tsx';
import { BoardColumn } from '../../shell/board/board-column.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { isFinishedColumn, type OrderColumn, ordersOfColumn } from './board-rules.ts';
import { OrderCard } from './order-card.tsx';
import type { OpenOrderDialog } from './order-dialogs.tsx';
import { isCustomStatus, type Pedido, type StatusPedido } from './pedido-record.ts';
import { useOrderMoves } from './use-order-moves.ts';

interface OrdersBoardProps {
  orders: readonly Pedido[];
  columns: readonly OrderColumn[];
  statuses: readonly StatusPedido[];
  isConverting: (pedido: Pedido) => boolean;
  onOpen: (dialog: OpenOrderDialog) => void;
}

export function OrdersBoard({ orders, columns, statuses, isConverting, onOpen }: OrdersBoardProps) {
  const { moveOrderToStatus, reorderColumns } = useOrderMoves();
  const finished = useFinishedLimit(orders);

  // The board reports a drop by ids alone, so both are looked up in the current props. If the
  // pedido or the column has gone from them in the meantime, the drop does nothing.
  function moveCard(id: string, columnId: string) {
    const pedido = orders.find((one) => one.id === id);
    const target = columns.find((column) => column.id === columnId);
    if (pedido && target) moveOrderToStatus(pedido, target.status);
  }

  return (
    <Board
      label="Pedidos por status"
      columns={columns}
      nameCard={(id) => `o pedido de ${orders.find((pedido) => pedido.id === id)?.cliente.nome ?? ''}`}
      onCardDrop={moveCard}
      onColumnsReorder={reorderColumns}
    >
      {(column) => {
        const ofColumn = ordersOfColumn(orders, column);
        // Only the cards are cut. The column's count still comes from the full list, and the
        // difference between the two lengths decides whether the button for more appears.
        const shown = isFinishedColumn(column) ? ofColumn.slice(0, finished.limit) : ofColumn;
        return (
          <BoardColumn
            column={column}
            color={column.color}
            count={ofColumn.length}
            isMovable={columns.length > 1}
            actions={
              isCustomStatus(column.status) && (
                <IconButton
                  size="sm"
                  label="Editar status"
                  className="pointer-coarse:size-10"
                  onClick={() => onOpen({ kind: 'status', status: column.status })}
                >
                  <Pencil />
                </IconButton>
              )
            }
            empty="Arraste um pedido para cá"
          >
            {shown.map((pedido) => (
              <OrderCard
                key={pedido.id}
                pedido={pedido}
                column={column}
                statuses={statuses}
                isConverting={isConverting(pedido)}
                onOpen={onOpen}
              />
            ))}
            {shown.length < ofColumn.length && <Button onClick={finished.showMore}>Carregar mais</Button>}
          </BoardColumn>
        );
      }}
    </Board>
  );
}

/** How many finished pedidos show. Each other list begins anew. */
function useFinishedLimit(orders: readonly Pedido[]) {
  // Keeps the limit together with the list it was reached for, so that a limit raised for one
  // search does not carry over to the next.
  const [reached, setReached] = useState({ orders, limit: FINISHED_STEP });
  // Compares by reference, so any new array resets the limit, also one that holds the same pedidos
  // after a change to a single card. Storing the new list in the same step stops the renders from
  // repeating.
  if (reached.orders !== orders) setReached({ orders, limit: FINISHED_STEP });
  // With 45 finished pedidos the limit goes 20, 40, 60. At 60 the slice holds all 45 and the
  // button disappears.
  return { limit: reached.limit, showMore: () => setReached({ orders, limit: reached.limit + FINISHED_STEP }) };
}

const FINISHED_STEP = 20;
