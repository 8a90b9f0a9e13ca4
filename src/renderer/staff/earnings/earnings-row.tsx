import { ChevronRight } from 'lucide-react';
import { classes } from '../../shell/ui/classes.ts';

interface EarningsRowProps {
  title: string;
  subtitle?: string | null;
  /** A small third line. */
  note?: string;
  value: string;
  accent?: keyof typeof accents;
  /** Pressing the row leads on. */
  opens?: boolean;
}

/** One amount with what it is for. */
export function EarningsRow({ title, subtitle, note, value, accent = 'accent', opens = false }: EarningsRowProps) {
  return (
    <div className="flex items-center gap-3">
      <div className="min-w-0 flex-1">
        <p className="font-medium wrap-anywhere">{title}</p>
        {subtitle && <p className="text-ink-muted wrap-anywhere">{subtitle}</p>}
        {note && <p className="text-xs text-ink-muted">{note}</p>}
      </div>
      <span className={classes('money font-semibold', accents[accent])}>{value}</span>
      {opens && <ChevronRight className="size-4 shrink-0 text-edge" />}
    </div>
  );
}

const accents = { accent: 'text-accent-ink', warning: 'text-warning-ink', neutral: 'text-ink' };
