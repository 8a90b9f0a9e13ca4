import { classes } from '../../shell/ui/classes.ts';

interface PatrimonioKpiCardProps {
  label: string;
  value: string;
  sub?: string;
  /** For the one figure that the page is about. */
  accent?: boolean;
  valueClassName?: string;
}

export function PatrimonioKpiCard({ label, value, sub, accent = false, valueClassName }: PatrimonioKpiCardProps) {
  const aside = classes('text-xs', !accent && 'text-ink-muted');
  return (
    <section
      aria-label={label}
      className={classes('rounded-card px-4 py-3 shadow-card', accent ? 'bg-accent text-white' : 'bg-surface')}
    >
      <h2 className={classes(aside, 'font-medium')}>{label}</h2>
      <p className={classes('money my-0.5 text-lg font-semibold', valueClassName)}>{value}</p>
      {sub && <p className={aside}>{sub}</p>}
    </section>
  );
}
