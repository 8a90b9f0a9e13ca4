import { GripVertical } from 'lucide-react';
import { Children, type ReactNode, startTransition, useEffect, useState } from 'react';
import { useDragHandle, useDropPlace } from '../drag/drag-hooks.ts';
import { classes } from '../ui/classes.ts';
import type { BoardColumnInfo } from './board.tsx';
import { columnDragId } from './column-order.ts';

interface BoardColumnProps {
  column: BoardColumnInfo;
  /** Any CSS colour, of its upper edge and its dot. */
  color: string;
  /** Of its cards, also those not shown. */
  count: number;
  /** It has a handle to drag it by. */
  isMovable?: boolean;
  /** Small buttons in its head. */
  actions?: ReactNode;
  /** A line under the name, such as the sum of the cards. */
  summary?: ReactNode;
  /** Shown while there are no cards. */
  empty: ReactNode;
  /** `BoardCard`s. */
  children: ReactNode;
}

/** A column of a `Board`. A card can be let go anywhere on it. */
export function BoardColumn({
  column: { id, name },
  color,
  count,
  isMovable = false,
  actions,
  summary,
  empty,
  children,
}: BoardColumnProps) {
  const place = useDropPlace(id);
  const handle = useDragHandle(columnDragId(id), !isMovable);
  const cards = useFirstCards(children);
  return (
    <section
      {...place.props}
      aria-label={name}
      aria-roledescription={isMovable ? 'Draggable column' : undefined}
      data-over={place.isOver || undefined}
      className={classes(
        'flex min-w-62 max-w-96 shrink grow basis-72 flex-col rounded-card bg-sunken max-md:shrink-0',
        'group-data-[held=card]/board:data-over:bg-accent-soft',
        handle.isDragging && 'opacity-50',
      )}
    >
      <header
        ref={handle.itemRef}
        style={{ borderTopColor: color }}
        className="sticky top-0 z-10 rounded-card border-t-4 bg-surface px-2 py-1 shadow-card"
      >
        <div className="flex h-10 items-center gap-1.5">
          {isMovable && (
            <button
              type="button"
              {...handle.handleProps}
              aria-label={`Arrastar para reordenar: ${name}`}
              title="Arrastar para reordenar"
              className="-mr-1 flex h-10 w-6 shrink-0 cursor-grab touch-none items-center justify-center rounded-control text-edge hover:bg-sunken hover:text-ink"
            >
              <GripVertical className="size-4" />
            </button>
          )}
          <span className="ml-1 size-2.5 shrink-0 rounded-full" style={{ backgroundColor: color }} />
          <h2 className="min-w-0 flex-1 truncate font-semibold" title={name}>
            {name}
          </h2>
          {actions}
          <span className="min-w-6 shrink-0 rounded-badge bg-sunken px-1.5 text-center text-xs leading-6 font-medium text-ink-muted">
            {count}
          </span>
        </div>
        {summary && <div className="px-1 pb-1.5">{summary}</div>}
      </header>
      <div className="flex flex-1 flex-col gap-2 p-2">
        {count === 0 ? <div className="px-2 py-6 text-center text-ink-muted">{empty}</div> : cards}
      </div>
    </section>
  );
}

/** The first screenful of a long column shows without waiting for the rest, which follows at once. */
function useFirstCards(children: ReactNode): ReactNode[] {
  const [isWhole, setWhole] = useState(false);
  useEffect(() => startTransition(() => setWhole(true)), []);
  return Children.toArray(children).slice(0, isWhole ? undefined : FIRST_CARDS);
}

const FIRST_CARDS = 8;
