import { formatSaleDateTime } from '../../../sales/sale-date-time.ts';
import { ProgressBar } from '../../../shell/ui/progress-bar.tsx';

/** Values by their labels; what isn't known is left out. */
export function SystemFacts({ facts }: { facts: Record<string, string | null | undefined> }) {
  const known = Object.entries(facts).filter(([, value]) => value);
  return (
    <div className="space-y-1 rounded-card bg-canvas px-4 py-3 text-ink-muted">
      {known.map(([label, value]) => (
        <p key={label}>
          {label}: <b className="font-semibold text-ink">{value}</b>
        </p>
      ))}
    </div>
  );
}

export const momentText = (milliseconds: number | null | undefined) => formatSaleDateTime(milliseconds, '');

export function SystemProgress({ label, percent }: { label: string; percent: number }) {
  const shown = Math.round(Math.min(100, Math.max(0, percent || 0)));
  return (
    <div>
      <p className="mb-1.5 flex justify-between gap-4">
        <span className="truncate text-ink-muted">{label}</span>
        <span className="money font-semibold">{shown}%</span>
      </p>
      <ProgressBar label={label} percent={shown} />
    </div>
  );
}
