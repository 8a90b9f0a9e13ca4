import type { ReactNode } from 'react';
import { AppSidebar } from '../app-sidebar.tsx';

interface PageFrameProps {
  /** A `PageHeader` or a `PageBanner`. */
  header?: ReactNode;
  /** The rows under the header: `SearchFilterBar`, `SelectionBar`, tabs. */
  filters?: ReactNode;
  /** A `PagingFooter`, or any `PageFooter`. */
  footer?: ReactNode;
  showSidebar?: boolean;
  /** Stacked, and all that scrolls. A board or a calendar that fills the room takes `min-h-0 flex-1`. */
  children: ReactNode;
}

/** The frame of every page of the back office. The model of a list page is `ui/gallery/list-page-sample.tsx`. */
export function PageFrame({ header, filters, footer, showSidebar = true, children }: PageFrameProps) {
  return (
    <div className="flex h-dvh">
      {showSidebar && <AppSidebar />}
      <main className="flex min-w-0 flex-1 flex-col overflow-y-auto">
        {header}
        <div className="flex shrink-0 flex-col gap-2 px-4 pt-4 pb-2.75 empty:pb-0 md:px-6">{filters}</div>
        <div
          data-page-scroll
          className="relative flex min-h-48 flex-1 scroll-pt-10 flex-col gap-4 overflow-y-auto px-4 pt-px pb-4 *:shrink-0 md:px-6"
        >
          {children}
        </div>
        {footer}
      </main>
    </div>
  );
}
