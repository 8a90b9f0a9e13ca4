/*
 * Shows where the user is in a paged list and lets them move, all through the `Paging` object it
 * is given: the text comes from its numbers and each button calls its `goTo`. The footer holds no
 * page of its own. It also resets the scrolling of the page around it, which it finds by walking
 * up from its own element to `main`.
 */
import { ChevronLeft, ChevronRight } from 'lucide-react';
import { useEffect, useRef } from 'react';
import { Button, type ButtonProps } from '../ui/button.tsx';
import { classes } from '../ui/classes.ts';
import { PageFooter } from './page-footer.tsx';
import { type Paging, pageWindow } from './paging.ts';

interface PagingFooterProps {
  paging: Paging;
  /** "produto(s)" gives "Página 1 de 9 · 248 produto(s)". Without it the footer counts records and offers page numbers. */
  noun?: string;
  /** Also with a noun there is no footer for what fits on one page. */
  isHiddenAlone?: boolean;
  /** In place of "Mostrando 1 a 10 de 248 registros". */
  rangeText?: (first: number, last: number, total: number) => string;
}

/**
 * `noun` switches three things: the text, whether page numbers are offered, and the default of
 * `isHiddenAlone`. With a noun, a single page still has its footer unless the caller hides it.
 */
export function PagingFooter({ paging, noun, isHiddenAlone = !noun, rangeText = recordRange }: PagingFooterProps) {
  const { page, pageCount, pageSize, total, isBusy, goTo } = paging;
  // Has to run before the early return below, since hooks must be called in the same order on each
  // render.
  const footer = useTopOfPage(paging);
  // The hidden span carries the ref in the footer's place, so a list that shrinks to one page is
  // still scrolled to its top. An empty list has a `pageCount` of 1, so the first test covers it
  // too.
  if (isHiddenAlone ? pageCount === 1 : total === 0) return <span hidden ref={footer} />;
  // With 248 rows and 10 to a page, page 25 starts at 24 * 10 + 1 = 241, and `Math.min(250, 248)`
  // ends it at 248.
  return (
    <PageFooter ref={footer}>
      <p role="status" className="flex-1 text-ink-muted tabular-nums">
        {noun
          ? `Página ${page} de ${pageCount} · ${total} ${noun}`
          : rangeText((page - 1) * pageSize + 1, Math.min(page * pageSize, total), total)}
      </p>
      <nav aria-label="Páginas" className="flex gap-2">
        <StepButton aria-label="Ir para a página anterior" isOff={isBusy || page === 1} onClick={() => goTo(page - 1)}>
          <ChevronLeft />
          <span className="max-sm:hidden">Anterior</span>
        </StepButton>
        {!noun && <PageNumbers numbers={pageWindow(pageCount, page)} paging={paging} className="max-lg:hidden" />}
        <StepButton
          aria-label="Ir para a próxima página"
          isOff={isBusy || page >= pageCount}
          onClick={() => goTo(page + 1)}
        >
          <span className="max-sm:hidden">Próxima</span>
          <ChevronRight />
        </StepButton>
      </nav>
    </PageFooter>
  );
}

const recordRange = (first: number, last: number, total: number) =>
  `Mostrando ${first} a ${last} de ${total} registros`;

/** Another page or list is read from its first row. */
function useTopOfPage({ list, page }: Paging) {
  const footer = useRef<HTMLElement>(null);
  // Runs on mount and when the list or page changes, not when the same page is read again, so a
  // refresh leaves the scroll position alone.
  useEffect(() => {
    for (const box of footer.current?.closest('main')?.querySelectorAll('[data-page-scroll]') ?? []) box.scrollTop = 0;
  }, [list, page]);
  return footer;
}

/** It keeps the focus while it is off, so that the keyboard can page on. */
function StepButton({ isOff, onClick, ...props }: ButtonProps & { isOff: boolean }) {
  // `aria-disabled` doesn't stop a press, so the handler is taken away as well. Both come after
  // the spread props and win over them.
  return (
    <Button
      {...props}
      aria-disabled={isOff}
      onClick={isOff ? undefined : onClick}
      className={classes(
        'max-sm:w-10 max-sm:px-0',
        isOff && 'cursor-default border-transparent bg-sunken text-ink-faint',
      )}
    />
  );
}

interface PageNumbersProps {
  /** Null where some are left out. */
  numbers: readonly (number | null)[];
  paging: Paging;
  className?: string;
}

export function PageNumbers({ numbers, paging: { page, goTo }, className }: PageNumbersProps) {
  // A gap at index 1 is the one before the current page, any other the one after: page 5 of 10 has
  // gaps at 1 and 5, page 1 only at 4. The two keys therefore never clash.
  return (
    <div className={classes('flex items-center gap-1', className)}>
      {numbers.map((number, place) =>
        number === null ? (
          <span key={place === 1 ? 'before' : 'after'} aria-hidden="true" className="w-4 text-center text-ink-muted">
            …
          </span>
        ) : (
          <Button
            key={number}
            variant="quiet"
            aria-current={number === page ? 'page' : undefined}
            onClick={() => goTo(number)}
            className={classes('money min-w-10 px-2', number === page && 'bg-accent-soft text-accent-ink')}
          >
            {number}
          </Button>
        ),
      )}
    </div>
  );
}
