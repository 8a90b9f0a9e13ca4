/*
 * Wraps the charts so that their code loads on demand, and gives them a titled card to stand in. A
 * chart from here belongs inside a ChartCard or another boundary that can show something while it
 * loads.
 */
import type { ReactNode } from 'react';
import { LazyBoundary } from '../../shell/lazy-boundary.tsx';
import { lazyPart } from '../../shell/lazy-part.tsx';
import { Card } from '../../shell/ui/card.tsx';
import { SkeletonBlock } from '../../shell/ui/skeleton.tsx';

// The charts' library comes with the first tab that draws one, and no figure waits for it.
export const MoneyBars = lazyPart(() => import('./money-bars.tsx'), 'MoneyBars');
export const MoneyPie = lazyPart(() => import('./money-pie.tsx'), 'MoneyPie');
export const DayLines = lazyPart(() => import('./day-lines.tsx'), 'DayLines');

interface ChartCardProps {
  title: string;
  note?: string;
  children: ReactNode;
}

/**
 * The boundary surrounds only the chart, so title and note are readable at once. The skeleton has
 * the minimum height of the chart's area, which keeps the card from growing when the chart
 * arrives.
 */
export function ChartCard({ title, note, children }: ChartCardProps) {
  return (
    <Card aria-label={title} className="flex min-w-0 flex-col p-4">
      <h3 className="text-base font-semibold">{title}</h3>
      {note && <p className="text-xs text-ink-muted">{note}</p>}
      <div className="mt-3 min-h-62 flex-1">
        <LazyBoundary fallback={<SkeletonBlock className="h-62" />}>{children}</LazyBoundary>
      </div>
    </Card>
  );
}
