import { useVirtualizer } from '@tanstack/react-virtual';
import { type ReactNode, useCallback, useEffect, useState } from 'react';
import type { ListRow } from './use-selection.ts';

interface VirtualListProps<Row> {
  rows: readonly Row[];
  /** About so many pixels; each card is measured once it is drawn. */
  rowHeight: number;
  /** Pixels between the rows. */
  gap?: number;
  /** What the rows were chosen by: when it changes, the list goes back to its top. */
  filter?: unknown;
  children: (row: Row) => ReactNode;
}

/** Cards one under the other, for a list without pages: only those near the view of the `data-page-scroll` around it are drawn. */
export function VirtualList<Row extends ListRow>({
  rows,
  rowHeight,
  gap = 8,
  filter,
  children,
}: VirtualListProps<Row>) {
  const [list, setList] = useState<HTMLElement | null>(null);
  const virtualizer = useVirtualizer({
    count: rows.length,
    getScrollElement: () => list?.closest('[data-page-scroll]') ?? null,
    getItemKey: useCallback((place: number) => rows[place]?.id ?? place, [rows]),
    estimateSize: () => rowHeight,
    scrollMargin: list?.offsetTop,
    gap,
    overscan: 4,
    useFlushSync: false,
  });

  useEffect(() => {
    virtualizer.scrollElement?.scrollTo({ top: 0 });
  }, [filter]);

  return (
    <ul ref={setList} className="relative" style={{ height: virtualizer.getTotalSize() }}>
      {virtualizer.getVirtualItems().map(({ key, index, start }) => (
        <li
          key={key}
          ref={virtualizer.measureElement}
          data-index={index}
          aria-posinset={index + 1}
          aria-setsize={rows.length}
          className="absolute inset-x-0"
          style={{ top: start - virtualizer.options.scrollMargin }}
        >
          {children(rows[index] as Row)}
        </li>
      ))}
    </ul>
  );
}
