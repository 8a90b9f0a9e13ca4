import { LoaderCircle } from 'lucide-react';
import type { ReactNode } from 'react';

interface ReportBarProps {
  title: string;
  /** Smaller, after the title. */
  note?: string;
  subtitle: string;
  isFetching: boolean;
  /** The period and the filters. */
  children: ReactNode;
}

/** Above every report, also while it loads or could not be read. */
export function ReportBar({ title, note, subtitle, isFetching, children }: ReportBarProps) {
  return (
    <div className="flex flex-wrap items-center gap-x-4 gap-y-3">
      <div className="flex-1 basis-80">
        <h2 className="text-lg leading-6 font-semibold">
          {title} {note && <span className="text-sm font-normal text-ink-muted">{note}</span>}
          {isFetching && (
            <LoaderCircle aria-hidden className="ml-2 inline size-4 animate-spin align-[-2px] text-ink-muted" />
          )}
        </h2>
        <p className="text-xs text-ink-muted">{subtitle}</p>
      </div>
      {children}
    </div>
  );
}

/** 10/03/2026 of 2026-03-10. */
export function dayText(day: string): string {
  return day ? day.split('-').reverse().join('/') : '--';
}
