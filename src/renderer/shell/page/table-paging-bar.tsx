/*
 * Draws the paging bar of a table: a text with the range of rows on view, and buttons for the
 * previous page, the next one and the pages that `pageWindow` picks. It keeps no state. The
 * current page and its bounds come in through `pages`, a click hands a page number to `goTo`, and
 * the bar changes when new `pages` arrive. Pages count from 1, so the two outer buttons are
 * disabled at 1 and at `pageCount`.
 */
import { ChevronLeft, ChevronRight } from 'lucide-react';
import { Button } from '../ui/button.tsx';
import { classes } from '../ui/classes.ts';
import { pageWindow, type TablePages } from './table-pages.ts';

interface TablePagingBarProps {
  pages: TablePages;
  rowCount: number;
}

/**
 * `first` counts from 0 and `end` is printed as it is: 20 and 40 read "21 a 40". A null from
 * `pageWindow` is a gap, drawn as an ellipsis. Its key depends on its place, so there may be one
 * gap at place 1 and one further on; a third would repeat a key.
 */
export function TablePagingBar({ pages: { page, pageCount, first, end, goTo }, rowCount }: TablePagingBarProps) {
  return (
    <div className="mt-3 flex flex-wrap items-center justify-between gap-x-4 gap-y-2">
      <p className="money text-ink-muted">
        Mostrando {first + 1} a {end} de {rowCount} registros
      </p>
      <nav aria-label="Páginas" className="flex items-center gap-1 max-sm:w-full max-sm:justify-between">
        <Button
          variant="quiet"
          icon={<ChevronLeft />}
          aria-label="Ir para a página anterior"
          disabled={page === 1}
          onClick={() => goTo(page - 1)}
          className="px-3"
        >
          <span className="max-sm:hidden">Anterior</span>
        </Button>
        {pageWindow(pageCount, page).map((number, place) =>
          number === null ? (
            <span key={place === 1 ? 'before' : 'after'} aria-hidden="true" className="w-6 text-center text-ink-muted">
              …
            </span>
          ) : (
            <button
              key={number}
              type="button"
              aria-current={number === page ? 'page' : undefined}
              onClick={() => goTo(number)}
              className={classes(
                'money h-10 min-w-10 rounded-control px-2 font-medium',
                number === page ? 'bg-accent-soft text-accent-ink' : 'text-ink-muted hover:bg-sunken',
              )}
            >
              {number}
            </button>
          ),
        )}
        <Button
          variant="quiet"
          aria-label="Ir para a próxima página"
          disabled={page === pageCount}
          onClick={() => goTo(page + 1)}
          className="px-3"
        >
          <span className="max-sm:hidden">Próxima</span>
          <ChevronRight />
        </Button>
      </nav>
    </div>
  );
}
