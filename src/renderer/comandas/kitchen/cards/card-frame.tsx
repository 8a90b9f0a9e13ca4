import type { ReactNode } from 'react';
import { formatNumberBR } from '../../../data/numbers.ts';
import { classes } from '../../../shell/ui/classes.ts';
import type { PreparationTicketLine } from '../../preparo-record.ts';

/** The classes colour its left edge, as in `before:bg-warning`. */
export function CardFrame({ className, children }: { className: string; children: ReactNode }) {
  return (
    <article
      className={classes(
        '@container relative space-y-2 overflow-hidden rounded-card bg-surface py-3 pr-3 pl-5 shadow-card before:absolute before:inset-y-0 before:left-0 before:m-0 before:w-2 laptop:space-y-1 laptop:py-2',
        className,
      )}
    >
      {children}
    </article>
  );
}

/** How many of what, to be read from across the kitchen. */
export function DishLine({ line, children }: { line: PreparationTicketLine; children?: ReactNode }) {
  return (
    <div className="flex items-center gap-3">
      <span className="money flex h-11 min-w-11 shrink-0 items-center justify-center rounded-control bg-ink px-1.5 text-2xl font-bold text-white">
        {formatNumberBR(line.quantidade)}
      </span>
      <div className="flex min-w-0 flex-1 flex-wrap items-center gap-x-2 gap-y-1">
        <p className="min-w-0 text-xl leading-7 font-semibold wrap-break-word @2xs:text-2xl">{line.descricao}</p>
        {children}
      </div>
    </div>
  );
}

export const notesClasses =
  'rounded-control bg-warning-soft px-3 py-2 text-base leading-5 font-medium wrap-anywhere text-warning-ink';
