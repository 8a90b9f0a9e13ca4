import type { LucideIcon } from 'lucide-react';
import type { ReactNode } from 'react';
import { MetricBadge, type MetricColor } from '../ui/metric-badge.tsx';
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
  /** `PageButton`s: phones show only their icons. */
  actions?: ReactNode;
}

/** The bar at the top of a page, as high as the sidebar's. */
export function PageHeader({ icon: Icon, title, subtitle, isFetching, metrics = [], actions }: PageHeaderProps) {
  const shownMetrics = metrics.filter(({ hidden }) => !hidden);
  return (
    <header className="flex h-strip shrink-0 items-center gap-3 border-b border-line bg-surface px-4 md:px-6">
      <span className="flex size-10 shrink-0 items-center justify-center rounded-control bg-linear-to-br from-accent to-violet text-white">
        <Icon className="size-5" />
      </span>
      <div className="min-w-24 flex-1">
        <h1 className="truncate text-lg leading-6 font-semibold" title={title}>
          {title}
        </h1>
        {subtitle && (
          <p className="truncate text-xs text-ink-muted max-sm:hidden" title={subtitle}>
            {subtitle}
          </p>
        )}
      </div>
      {shownMetrics.length > 0 && (
        <div className="hidden grid-flow-col grid-rows-2 gap-1 lg:grid 2xl:grid-rows-1">
          {shownMetrics.map(({ label, value, icon: MetricIcon, color }) => (
            <MetricBadge key={label} color={color} icon={MetricIcon && <MetricIcon />}>
              {value} {label}
            </MetricBadge>
          ))}
        </div>
      )}
      {isFetching !== undefined && <SyncMark isFetching={isFetching} />}
      {actions && (
        <div className="-m-1 flex min-w-0 gap-1.5 overflow-x-auto p-1 scrollbar-none *:shrink-0 [&>button]:px-3">
          {actions}
        </div>
      )}
    </header>
  );
}
