import type { ReactNode } from 'react';
import { classes } from '../../shell/ui/classes.ts';
import { pressableRowClasses } from '../../shell/ui/tables/row-keys.ts';

interface HistoryRowProps {
  /** Without it the row answers neither clicks nor keys. */
  onOpen?: () => void;
  /** A button at the row's end, whose press doesn't open the row. */
  action?: ReactNode;
  children: ReactNode;
}

/** One entry of a history, inside a `ul`. */
export function HistoryRow({ onOpen, action, children }: HistoryRowProps) {
  return (
    <li className="flex items-center gap-2 border-b border-line py-0.5 last:border-0">
      {onOpen ? (
        <button type="button" onClick={onOpen} className={rowClasses}>
          {children}
        </button>
      ) : (
        <div className={classes(rowClasses, 'hover:bg-transparent')}>{children}</div>
      )}
      {action}
    </li>
  );
}

const rowClasses = classes(pressableRowClasses, 'min-w-0 flex-1');
