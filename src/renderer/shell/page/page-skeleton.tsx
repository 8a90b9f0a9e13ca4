import type { ReactNode } from 'react';
import { repeat, SkeletonBlock, SkeletonCard } from '../ui/skeleton.tsx';

interface PageSkeletonProps {
  showHeader?: boolean;
  showFilterBar?: boolean;
  showTabs?: boolean;
  /**
   * Counts only together with `showTabs`; the default of 3 draws nothing by itself.
   */
  tabCount?: number;
  contentType?: 'cards' | 'table' | 'charts' | 'mixed';
  /**
   * Only `cards` uses it; the other bodies have fixed numbers of blocks.
   */
  cardCount?: number;
  /**
   * Even when true, the column is hidden below the `md` width.
   */
  showSidebar?: boolean;
}

/** The shape of a page whose first data are on their way. */
export function PageSkeleton({
  showHeader = true,
  showFilterBar = false,
  showTabs = false,
  tabCount = 3,
  contentType = 'cards',
  cardCount = 6,
  showSidebar = true,
}: PageSkeletonProps) {
  // The height is fixed to the window and the overflow cut, so many cards or tabs never make the
  // skeleton scroll. The label on the root gives screen readers one text for all the blocks.
  return (
    <div role="status" aria-label="Carregando" className="flex h-dvh w-full animate-pulse overflow-hidden">
      {showSidebar && (
        <div className="w-64 shrink-0 space-y-2 border-r border-line bg-surface p-4 max-md:hidden">
          <SkeletonBlock className="mb-8 h-10" />
          {repeat(8, (item) => (
            <SkeletonBlock key={item} className="h-10" />
          ))}
        </div>
      )}
      <div className="flex min-w-0 flex-1 flex-col">
        {showHeader && (
          <div className="flex h-strip shrink-0 items-center gap-3 border-b border-line bg-surface px-4 md:px-6">
            <div className="flex-1 space-y-2">
              <SkeletonBlock className="h-5 w-40" />
              <SkeletonBlock className="h-3 w-56" />
            </div>
            <SkeletonBlock className="h-10 w-32" />
          </div>
        )}
        <div className="min-h-0 flex-1 space-y-4 overflow-hidden p-4 md:px-6">
          {showFilterBar && (
            <SkeletonCard className="flex gap-2">
              <SkeletonBlock className="h-10 flex-1" />
              <SkeletonBlock className="h-10 w-36 max-sm:hidden" />
              <SkeletonBlock className="h-10 w-36 max-sm:hidden" />
            </SkeletonCard>
          )}
          {showTabs && (
            <div className="flex gap-1.5">
              {repeat(tabCount, (tab) => (
                <SkeletonBlock key={tab} className="h-10 w-28 rounded-full" />
              ))}
            </div>
          )}
          {contents[contentType]?.(cardCount)}
        </div>
      </div>
    </div>
  );
}

/**
 * `NonNullable` takes `undefined` out of the optional prop's type, so the record must have an
 * entry for each content type: a new one fails the type check until it is drawn here.
 */
const contents: Record<NonNullable<PageSkeletonProps['contentType']>, (cardCount: number) => ReactNode> = {
  // The default 6 cards make two rows of three at `lg`, and a row of four and one of two at `xl`.
  cards: (cardCount) => (
    <div className="grid gap-4 md:grid-cols-2 lg:grid-cols-3 xl:grid-cols-4">
      {repeat(cardCount, (card) => (
        <SkeletonCard key={card} className="space-y-3">
          <SkeletonBlock className="mb-5 h-5 w-1/2" />
          <SkeletonBlock className="h-3" />
          <SkeletonBlock className="h-3 w-4/5" />
          <SkeletonBlock className="h-3 w-3/5" />
        </SkeletonCard>
      ))}
    </div>
  ),
  table: () => (
    <SkeletonCard>
      <SkeletonBlock className="mb-6 h-5 w-48" />
      {repeat(5, (row) => (
        <div key={row} className="grid h-12 grid-cols-4 items-center gap-4 border-t border-line">
          {repeat(4, (cell) => (
            <SkeletonBlock key={cell} className="h-3" />
          ))}
        </div>
      ))}
    </SkeletonCard>
  ),
  charts: () => <Charts />,
  // A dashboard's shape from top to bottom: four figures, the same two charts as `charts`, then
  // two lists of five rows.
  mixed: () => (
    <>
      <div className="grid grid-cols-2 gap-4 lg:grid-cols-4">
        {repeat(4, (figure) => (
          <SkeletonCard key={figure} className="space-y-3">
            <SkeletonBlock className="h-3 w-1/2" />
            <SkeletonBlock className="h-6 w-3/4" />
          </SkeletonCard>
        ))}
      </div>
      <Charts />
      <div className="grid gap-4 lg:grid-cols-2">
        {repeat(2, (list) => (
          <SkeletonCard key={list} className="space-y-4">
            {repeat(5, (row) => (
              <div key={row} className="flex items-center gap-3">
                <SkeletonBlock className="size-10 rounded-full" />
                <div className="flex-1 space-y-2">
                  <SkeletonBlock className="h-3 w-2/3" />
                  <SkeletonBlock className="h-3 w-1/3" />
                </div>
              </div>
            ))}
          </SkeletonCard>
        ))}
      </div>
    </>
  ),
};

function Charts() {
  return (
    <div className="grid gap-4 lg:grid-cols-2">
      {repeat(2, (chart) => (
        <SkeletonCard key={chart}>
          <SkeletonBlock className="mb-5 h-5 w-40" />
          <SkeletonBlock className="h-64" />
        </SkeletonCard>
      ))}
    </div>
  );
}
