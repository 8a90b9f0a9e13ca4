/*
 * Draws one day of the calendar as a single button with the day's number, its first reminders and
 * a count of the rest. The parent picks the reminders and holds the choice; a click anywhere in
 * the cell calls `onChoose`. On phones the names are hidden from view but still read out by screen
 * readers.
 */
import { classes } from '../ui/classes.ts';
import type { Reminder } from './lembretes-record.ts';
import { ReminderTagDot } from './reminder-tag-dot.tsx';

/**
 * Those beyond this are counted instead of drawn: five reminders give three entries and "+2 mais".
 */
const SHOWN_REMINDERS = 3;

interface ReminderDayCellProps {
  date: Date;
  /**
   * Already in the order to show, as the cell takes the first ones without sorting.
   */
  reminders: readonly Reminder[];
  isToday: boolean;
  isChosen: boolean;
  onChoose: () => void;
}

/** A day of the calendar. Phones have room for the dots only; the names stand in the day's panel. */
export function ReminderDayCell({ date, reminders, isToday, isChosen, onChoose }: ReminderDayCellProps) {
  // `getDay()` is 0 on Sunday and 6 on Saturday, the two values that 6 divides without a
  // remainder.
  const isWeekend = date.getDay() % 6 === 0;
  // Zero or below when all of them fit, so the count is drawn only above 0.
  const others = reminders.length - SHOWN_REMINDERS;
  return (
    <button
      type="button"
      aria-pressed={isChosen}
      aria-current={isToday ? 'date' : undefined}
      onClick={onChoose}
      className={classes(
        'flex min-h-16 min-w-0 flex-col gap-0.5 p-1 text-left -outline-offset-2! sm:min-h-22 sm:p-1.5',
        isChosen ? 'bg-accent-soft' : classes(isWeekend ? 'bg-canvas' : 'bg-surface', 'hover:bg-sunken'),
      )}
    >
      <span className="flex h-6 w-full items-center justify-between gap-1 max-sm:h-auto max-sm:flex-col max-sm:items-start">
        <span
          className={classes(
            'flex size-6 items-center justify-center rounded-full text-xs font-semibold',
            isWeekend && 'text-ink-faint',
            isChosen && 'text-accent-ink',
            isToday && 'bg-violet text-white',
          )}
        >
          {date.getDate()}
        </span>
        {others > 0 && <span className="truncate text-2xs text-ink-muted">{`+${others} mais`}</span>}
      </span>
      <span className="flex w-full flex-wrap gap-1 sm:flex-col sm:flex-nowrap sm:gap-0">
        {reminders.slice(0, SHOWN_REMINDERS).map(({ id, etiqueta, nome }) => (
          <span key={id} title={nome} className="flex min-w-0 items-center gap-1.5 text-xs">
            <ReminderTagDot etiqueta={etiqueta} />
            <span className="truncate max-sm:sr-only">{nome}</span>
          </span>
        ))}
      </span>
    </button>
  );
}
