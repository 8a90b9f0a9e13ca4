import type { Key, KeyboardEvent, MouseEvent, ReactNode } from 'react';
import { classes } from '../ui/classes.ts';
import { Cell, type CellAlign, HeadCell, TableHead, TableRow } from '../ui/tables/table.tsx';
import { TABLE_CLASSES } from '../ui/tables/table-classes.ts';
import { useDragScroll } from './drag-scroll.ts';
import { useTablePages } from './table-pages.ts';
import { TablePagingBar } from './table-paging-bar.tsx';

export interface TableColumn<ColumnKey extends string = string> {
  key: ColumnKey;
  title: string;
  align?: CellAlign;
  /** Classes that set the width of the column's cells. */
  widthClass?: string;
}

interface DataTableProps<Row, ColumnKey extends string> {
  columns: readonly TableColumn<ColumnKey>[];
  /** The whole list; the table pages it. */
  data: readonly Row[];
  rowKey: (row: Row) => Key;
  renderCell: (row: Row, columnKey: ColumnKey) => ReactNode;
  emptyText?: string;
  /** 0: all rows on one page. */
  pageSize?: number;
  showPagination?: boolean;
  onRowClick?: (row: Row) => void;
  containerClassName?: string;
}

/** The list view of the registry pages. Each cell is drawn by the page. */
export function DataTable<Row, ColumnKey extends string>({
  columns,
  data,
  rowKey,
  renderCell,
  emptyText = 'Nenhum registro encontrado',
  pageSize = 10,
  showPagination = true,
  onRowClick,
  containerClassName,
}: DataTableProps<Row, ColumnKey>) {
  const pages = useTablePages(data.length, showPagination ? pageSize : 0);
  const { boxProps, overflows, wasDragged } = useDragScroll();

  return (
    <>
      <div
        {...boxProps}
        className={classes(TABLE_CLASSES.container, overflows && draggableClasses, containerClassName)}
      >
        <table className="w-full text-sm">
          <TableHead>
            {columns.map(({ key, title, align, widthClass }) => (
              <HeadCell key={key} align={align} className={widthClass}>
                {title}
              </HeadCell>
            ))}
          </TableHead>
          <tbody>
            {data.slice(pages.first, pages.end).map((row) => (
              <TableRow key={rowKey(row)} {...(onRowClick && openingProps(() => onRowClick(row), wasDragged))}>
                {columns.map(({ key, align, widthClass }) => (
                  <Cell
                    key={key}
                    align={align}
                    className={classes(key === 'nome' ? nameClasses : 'whitespace-nowrap', widthClass)}
                  >
                    {renderCell(row, key)}
                  </Cell>
                ))}
              </TableRow>
            ))}
            {data.length === 0 && (
              <tr>
                <td colSpan={columns.length} className={TABLE_CLASSES.empty}>
                  {emptyText}
                </td>
              </tr>
            )}
          </tbody>
        </table>
      </div>
      {pages.pageCount > 1 && <TablePagingBar pages={pages} rowCount={data.length} />}
    </>
  );
}

const nameClasses = 'font-medium text-ink';
const draggableClasses = 'cursor-grab touch-pan-y select-none active:cursor-grabbing active:**:cursor-grabbing';

/** A row opens by a click or by Enter; what is pressed on a control in it is that control's. */
function openingProps(open: () => void, wasDragged: () => boolean) {
  return {
    tabIndex: 0,
    className: 'cursor-pointer focus-visible:-outline-offset-2',
    onClick({ currentTarget: row, target }: MouseEvent<HTMLTableRowElement>) {
      const control = (target as Element).closest('button, a, input, select, textarea, label, [role="button"]');
      if (row.contains(target as Node) && !control && !wasDragged()) open();
    },
    onKeyDown(event: KeyboardEvent<HTMLTableRowElement>) {
      if (event.key === 'Enter' && event.target === event.currentTarget) open();
    },
  };
}
