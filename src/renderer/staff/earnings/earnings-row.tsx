/*
 * Lays out one amount beside a title and up to two lesser lines. It is made of spans because it is
 * also placed inside a button, where HTML allows no block elements such as div. It handles no
 * presses itself: the element around it does, and `opens` merely draws the arrow.
 */
import { ChevronRight } from 'lucide-react';
import { classes } from '../../shell/ui/classes.ts';

interface EarningsRowProps {
  title: string;
  subtitle?: string | null;
  /** A small third line. */
  note?: string;
  /**
   * Already formatted by the caller, including any minus sign.
   */
  value: string;
  accent?: keyof typeof accents;
  /** Pressing the row leads on. */
  opens?: boolean;
}

/** One amount with what it is for. */
export function EarningsRow({ title, subtitle, note, value, accent = 'accent', opens = false }: EarningsRowProps) {
  return (
    <span className="flex items-center gap-3">
      <span className="min-w-0 flex-1">
        <span className="block font-medium wrap-anywhere">{title}</span>
        {subtitle && <span className="block text-ink-muted wrap-anywhere">{subtitle}</span>}
        {note && <span className="block text-xs text-ink-muted">{note}</span>}
      </span>
      <span className={classes('money font-semibold', accents[accent])}>{value}</span>
      {opens && <ChevronRight className="size-4 shrink-0 text-edge" />}
    </span>
  );
}

/**
 * Its keys are the values `accent` may take. It can stand below the component because it is read
 * only when a row renders.
 */
const accents = { accent: 'text-accent-ink', warning: 'text-warning-ink', neutral: 'text-ink' };
