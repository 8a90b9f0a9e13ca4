import { CalendarDays } from 'lucide-react';
import { type KeyboardEvent, useRef, useState } from 'react';
import { noteWayBack } from '../../keys/presses.ts';
import { classes } from '../classes.ts';
import { Popover } from '../popover.tsx';
import { DayCalendar, type DayCalendarProps } from './day-calendar.tsx';
import { fieldClasses, fieldSizes } from './field-classes.ts';
import { useFieldWiring } from './field-wiring.ts';
import { typedDate } from './typed-date.ts';

export interface DayPickerProps extends Omit<DayCalendarProps, 'onChoose'> {
  onValueChange: (day: string) => void;
  /** Names the button where no `Field` around it does. */
  label?: string;
  /** Stands in the button while no day is chosen. */
  emptyText?: string;
  /** The chosen day pressed again then gives an empty text. */
  canClear?: boolean;
  disabled?: boolean;
  className?: string;
}

/** A button with a day, which opens a month to choose another from. Where a date is rather typed, take a `DateField`. */
export function DayPicker({
  value,
  onValueChange,
  label,
  emptyText = 'Selecione...',
  canClear = false,
  disabled,
  className,
  ...calendar
}: DayPickerProps) {
  // A button can't be required.
  const wired = useFieldWiring({ 'aria-required': undefined });
  const [isOpen, setOpen] = useState(false);
  /** Digits and slashes that are no date yet. An incomplete one stays to be seen, and isn't saved as the one before it. */
  const [typed, setTyped] = useState('');
  const isTypedOn = useRef(false);
  /** The incomplete one that stood there before. */
  const earlier = useRef('');
  const text = value ? value.split('-').reverse().join('/') : emptyText;

  function type(event: KeyboardEvent) {
    // Enter ends what was typed: it would open the calendar, and the next one choose there.
    if (event.key === 'Enter' && isTypedOn.current) event.preventDefault();
    if (!/^([\d/]|Backspace)$/.test(event.key)) return;
    // Firefox would search the page.
    if (event.key === '/') event.preventDefault();
    // A scanned code is no date.
    noteWayBack(event.currentTarget, () => {
      isTypedOn.current = false;
      setTyped(typed);
      onValueChange(value);
    });
    if (!isTypedOn.current) earlier.current = typed;
    const before = isTypedOn.current ? typed : '';
    isTypedOn.current = true;
    const next = event.key === 'Backspace' ? before.slice(0, -1) : before + event.key;
    // Only the year was missing. No day and month begin that way.
    const day = typedDate(/^\/?20[2-9]\d$/.test(next) ? earlier.current + next : next);
    if (!day || day < (calendar.min ?? '')) return setTyped(next);
    setTyped('');
    setOpen(false);
    onValueChange(day);
  }
  /** In a `Field` it looks like those whose date is typed. */
  const typing = !label && {
    onKeyDown: type,
    onBlur: () => {
      isTypedOn.current = false;
    },
  };

  function choose(day: string) {
    setTyped('');
    setOpen(false);
    if (day !== value) onValueChange(day);
    else if (canClear) onValueChange('');
  }

  return (
    <Popover
      open={isOpen}
      onOpenChange={setOpen}
      className="p-3"
      aria-label={label ?? 'Escolher data'}
      onOpenAutoFocus={focusDay}
      {...typing}
      trigger={
        <button
          type="button"
          {...wired}
          aria-label={label && `${label}: ${text}`}
          disabled={disabled}
          data-incomplete-date={typed || undefined}
          {...typing}
          className={classes(
            fieldClasses,
            fieldSizes.md,
            'flex items-center justify-between gap-2 text-left whitespace-nowrap',
            !value && !typed && 'text-ink-faint',
            typed && 'not-focus:border-danger!',
            className,
          )}
        >
          {typed || text}
          <CalendarDays className="size-4 shrink-0 text-ink-muted" />
        </button>
      }
    >
      <DayCalendar {...calendar} value={value} onChoose={choose} />
    </Popover>
  );
}

/** The popover would take its first button, which turns the month. */
function focusDay(event: Event) {
  event.preventDefault();
  (event.currentTarget as HTMLElement).querySelector<HTMLElement>('[data-day][tabindex="0"]')?.focus();
}
