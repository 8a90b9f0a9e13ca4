import type { LucideIcon } from 'lucide-react';
import type { ReactNode } from 'react';
import { MetricBadge, type MetricColor } from '../ui/metric-badge.tsx';
import { fitRow, GIVES_WAY } from './fit-row.ts';
import { SyncMark } from './sync-mark.tsx';

export interface PageMetric {
  label: string;
  value: string | number;
  icon?: LucideIcon;
  color?: MetricColor;
  hidden?: boolean;
}

interface PageHeaderProps {
  icon: LucideIcon;
  title: string;
  subtitle?: string;
  /** The page's main query is reading again. Absent: no synchronisation mark. */
  isFetching?: boolean;
  metrics?: readonly PageMetric[];
  /** `PageButton`s or `ActionButton`s, the main one first. */
  actions?: ReactNode;
}

/**
 * The bar at the top of a page, as high as the sidebar's. Title and actions are never cut: the subtitle gives way
 * first, then the metrics (those that warn last), then the words of the last buttons, and in the end the actions take a
 * line of their own.
 */
export function PageHeader({ icon: Icon, title, subtitle, isFetching, metrics = [], actions }: PageHeaderProps) {
  const shownMetrics = metrics.filter(({ hidden }) => !hidden);
  return (
    <header className="flex min-h-strip shrink-0 items-center border-b border-line bg-surface px-4 py-1.5 md:px-6">
      <div
        ref={fitRow}
        data-gives-way={GIVES_WAY.singleLine}
        className="group/header flex min-w-0 flex-1 items-center gap-x-3 gap-y-2 data-tight:flex-wrap"
      >
        <div className="flex flex-1 items-center gap-3">
          <span className="flex size-10 shrink-0 items-center justify-center rounded-control bg-linear-to-br from-accent to-violet text-white">
            <Icon className="size-5" />
          </span>
          <div className="flex-1">
            <h1 className="min-w-24 text-lg leading-6 font-semibold whitespace-nowrap group-data-tight/header:whitespace-normal">
              {title}
            </h1>
            {subtitle && (
              <p className="w-0 min-w-full truncate text-xs text-ink-muted max-sm:hidden" title={subtitle}>
                {subtitle}
              </p>
            )}
          </div>
        </div>
        {shownMetrics.length > 0 && <Metrics metrics={shownMetrics} />}
        {isFetching !== undefined && <SyncMark isFetching={isFetching} />}
        {actions && (
          <div className="flex shrink-0 items-center gap-1.5 group-data-tight/header:w-full group-data-tight/header:flex-wrap">
            {actions}
          </div>
        )}
      </div>
    </header>
  );
}

function Metrics({ metrics }: { metrics: readonly PageMetric[] }) {
  return (
    <div className="hidden shrink-0 grid-flow-col grid-rows-[auto_auto] gap-x-1 lg:has-[>:not([data-tight])]:grid 2xl:grid-rows-1">
      {metrics.map(({ label, value, icon: Icon, color }) => (
        <div
          key={label}
          data-gives-way={GIVES_WAY[isWarning(color) ? 'warning' : 'metric']}
          className="grid py-0.5 data-tight:hidden"
        >
          <MetricBadge color={color} icon={Icon && <Icon />}>
            {value} {label}
          </MetricBadge>
        </div>
      ))}
    </div>
  );
}

function isWarning(color: MetricColor | undefined): boolean {
  return color === 'red' || color === 'orange';
}
