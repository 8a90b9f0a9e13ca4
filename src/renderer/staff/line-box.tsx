import type { ReactNode } from 'react';
import type { ListRow } from '../shell/page/use-selection.ts';
import { VirtualList } from '../shell/page/virtual-list.tsx';
import { classes } from '../shell/ui/classes.ts';

interface LineBoxProps<Row> {
  rows: readonly Row[];
  /** About so many pixels. */
  rowHeight: number;
  className?: string;
  children: (row: Row) => ReactNode;
}

/** A payment may have thousands of lines: they scroll in a box of their own, and only those in view are drawn. */
export function LineBox<Row extends ListRow>({ rows, rowHeight, className, children }: LineBoxProps<Row>) {
  return (
    <div data-page-scroll className={classes('relative max-h-96 overflow-y-auto', className)}>
      <VirtualList rows={rows} rowHeight={rowHeight} gap={0}>
        {children}
      </VirtualList>
    </div>
  );
}
