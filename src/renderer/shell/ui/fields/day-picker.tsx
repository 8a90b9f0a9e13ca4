import { CalendarDays } from 'lucide-react';
import { useState } from 'react';
import { classes } from '../classes.ts';
import { Popover } from '../popover.tsx';
import { DayCalendar, type DayCalendarProps } from './day-calendar.tsx';
import { fieldClasses, fieldSizes } from './field-classes.ts';
import { useFieldWiring } from './field-wiring.ts';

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
  const text = value ? value.split('-').reverse().join('/') : emptyText;

  function choose(day: string) {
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
      trigger={
        <button
          type="button"
          {...wired}
          aria-label={label && `${label}: ${text}`}
          disabled={disabled}
          className={classes(
            fieldClasses,
            fieldSizes.md,
            'flex items-center justify-between gap-2 text-left whitespace-nowrap',
            !value && 'text-ink-faint',
            className,
          )}
        >
          {text}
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
