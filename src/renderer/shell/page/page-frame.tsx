import type { ReactNode } from 'react';
import { AppSidebar } from '../app-sidebar.tsx';
import { classes } from '../ui/classes.ts';
import { useMobileViewport } from '../use-mobile-viewport.ts';

interface PageFrameProps {
  /** A `PageHeader` or a `PageBanner`. */
  header?: ReactNode;
  /** The rows under the header: `SearchFilterBar`, `SelectionBar`, tabs. */
  filters?: ReactNode;
  /** A `PagingFooter`, or any `PageFooter`. */
  footer?: ReactNode;
  showSidebar?: boolean;
  /**
   * Stacked, and all that scrolls; on a short phone the filters do, too. A board or
   * a calendar that fills the room takes `min-h-0 flex-1`.
   */
  children: ReactNode;
}

/** The frame of every page of the back office. The model of a list page is `ui/gallery/list-page-sample.tsx`. */
export function PageFrame({ header, filters, footer, showSidebar = true, children }: PageFrameProps) {
  const isShort = useMobileViewport() && window.screen.height < TALL_PHONE;
  const filterRows = (
    <div
      className={classes('flex shrink-0 flex-col gap-2 pt-4 pb-2.75 empty:pb-0', isShort ? '-mb-4' : 'px-4 md:px-6')}
    >
      {filters}
    </div>
  );

  return (
    <div className="flex h-dvh">
      {showSidebar && <AppSidebar />}
      <main className="flex min-w-0 flex-1 flex-col overflow-y-auto">
        {header}
        {!isShort && filterRows}
        <div
          data-page-scroll
          className="relative flex min-h-48 flex-1 scroll-pt-10 flex-col gap-4 overflow-y-auto px-gutter-4 pt-px pb-4 *:shrink-0 md:px-gutter-6"
        >
          {isShort && filterRows}
          {children}
        </div>
        {footer}
      </main>
    </div>
  );
}

/** In pixels of the whole screen: the window's height changes with the keyboard, and the search would lose the focus. */
const TALL_PHONE = 700;
