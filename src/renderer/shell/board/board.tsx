import {
  type FocusEvent,
  type MouseEvent,
  memo,
  type PointerEvent,
  type ReactNode,
  useEffect,
  useRef,
  useState,
} from 'react';
import { DragArea, type DragPosition, type DropPosition } from '../drag/drag-area.tsx';
import { DragImage } from '../drag/drag-image.tsx';
import { useDragScroll } from '../page/drag-scroll.ts';
import { classes } from '../ui/classes.ts';
import { columnOfDragId, movedTo } from './column-order.ts';

export interface BoardColumnInfo {
  id: string;
  name: string;
}

interface BoardProps<Column extends BoardColumnInfo> {
  label: string;
  columns: readonly Column[];
  /** For screen readers, such as "o pedido de Ana". */
  nameCard: (id: string) => string;
  /** Let go in any column, its own included. */
  onCardDrop: (cardId: string, columnId: string) => void;
  /** Gets the ids in their new order, which `columns` should have from then on. For `BoardColumn`s that can be moved. */
  onColumnsReorder?: (ids: string[]) => void;
  /** In narrow windows the columns stand one under another. */
  stacks?: boolean;
  /** Gives a `BoardColumn`. */
  children: (column: Column) => ReactNode;
}

/**
 * Columns of cards. Cards are dragged from column to column, columns by their handles, and the board itself sideways by
 * what is neither. It scrolls, and takes the room that its page leaves.
 */
export function Board<Column extends BoardColumnInfo>({
  label,
  columns,
  nameCard,
  onCardDrop,
  onColumnsReorder,
  stacks = false,
  children,
}: BoardProps<Column>) {
  const [held, setHeld] = useState<{ column: string | null; order: string[] | null } | null>(null);
  const { boxProps, wasDragged } = useDragScroll();
  const keepFocusOn = useMovedFocus();
  const ids = columns.map(({ id }) => id);
  const shown = held?.order ? held.order.flatMap((id) => columns.find((column) => column.id === id) ?? []) : columns;

  /** Counted from what is drawn: that is where the place was found. */
  function orderWith({ id, place }: DragPosition): string[] | null {
    const column = columnOfDragId(id);
    const drawn = shown.map((one) => one.id);
    return column !== null && place !== null ? movedTo(drawn, column, place) : null;
  }

  function follow(position: DragPosition | null) {
    setHeld(position && { column: columnOfDragId(position.id), order: orderWith(position) });
  }

  function drop(position: DropPosition) {
    const order = orderWith(position);
    keepFocusOn(position.id);
    if (!order) onCardDrop(position.id, position.place);
    else if (order.join() !== ids.join()) onColumnsReorder?.(order);
  }

  const nameOf = (id: string) => columns.find((column) => column.id === id)?.name ?? '';

  return (
    <DragArea
      nameItem={(id) => {
        const column = columnOfDragId(id);
        return column === null ? nameCard(id) : `a coluna ${nameOf(column)}`;
      }}
      namePlace={({ id, place }) =>
        columnOfDragId(id) === null ? nameOf(place) : `posição ${shown.findIndex((column) => column.id === place) + 1}`
      }
      onMove={follow}
      onDrop={drop}
    >
      <section
        {...boxProps}
        aria-label={label}
        data-held={held && (held.column === null ? 'card' : 'column')}
        onPointerDown={(event: PointerEvent<HTMLDivElement>) => {
          if (!(event.target as Element).closest('[data-drag-item]')) boxProps.onPointerDown(event);
        }}
        onClickCapture={(event: MouseEvent) => wasDragged() && event.stopPropagation()}
        onFocus={showWhole}
        className="group/board bar-outside -m-1 min-h-64 flex-1 scroll-px-1 scroll-pt-14 overflow-auto p-1 select-none"
      >
        <div
          className={classes(
            'flex min-h-full gap-3',
            stacks && 'max-md:flex-col max-md:*:max-w-none max-md:*:grow-0 max-md:*:basis-auto',
          )}
        >
          {shown.map((column) => (
            <DrawnColumn key={column.id} column={column} draw={children as (column: BoardColumnInfo) => ReactNode} />
          ))}
        </div>
      </section>
      <DragImage className="*:shadow-menu" />
    </DragArea>
  );
}

/** By itself the browser is content with the edge of a card that the keyboard has reached. */
function showWhole({ target }: FocusEvent) {
  if (target.matches(':focus-visible')) target.scrollIntoView({ block: 'nearest', inline: 'nearest' });
}

/** Isn't drawn again for each movement of what is dragged. */
const DrawnColumn = memo(function DrawnColumn({
  column,
  draw,
}: {
  column: BoardColumnInfo;
  draw: (column: BoardColumnInfo) => ReactNode;
}) {
  return draw(column);
});

/** A card that comes into another column is drawn anew. If it was moved by keyboard, it keeps the focus. */
function useMovedFocus() {
  const moved = useRef<string | null>(null);
  useEffect(() => {
    if (!moved.current || document.activeElement !== document.body) return;
    document.querySelector<HTMLElement>(`[data-card="${CSS.escape(moved.current)}"]`)?.focus();
    moved.current = null;
  });
  return (id: string) => {
    moved.current = document.activeElement?.matches('[data-card]:focus-visible') ? id : null;
  };
}
