import { CalendarDays } from 'lucide-react';
import { type KeyboardEvent, useState } from 'react';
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
  const [typed, setTyped] = useState('');
  const text = value ? value.split('-').reverse().join('/') : emptyText;

  /** It looks like the fields whose date is typed. */
  function type(event: KeyboardEvent) {
    if (!/^([\d/]|Backspace)$/.test(event.key)) return;
    // Firefox would search the page.
    if (event.key === '/') event.preventDefault();
    const next = event.key === 'Backspace' ? typed.slice(0, -1) : typed + event.key;
    const day = typedDate(next);
    if (!day || day < (calendar.min ?? '')) return setTyped(next);
    setTyped('');
    setOpen(false);
    onValueChange(day);
  }
  const typing = { onKeyDown: type, onBlur: () => setTyped('') };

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
      {...typing}
      trigger={
        <button
          type="button"
          {...wired}
          aria-label={label && `${label}: ${text}`}
          disabled={disabled}
          {...typing}
          className={classes(
            fieldClasses,
            fieldSizes.md,
            'flex items-center justify-between gap-2 text-left whitespace-nowrap',
            !value && 'text-ink-faint',
            className,
          )}
        >
          {typed ? typed.padEnd('dd/mm/yyyy'.length, FIGURE_SPACE) : text}
          <CalendarDays className="size-4 shrink-0 text-ink-muted" />
        </button>
      }
    >
      <DayCalendar {...calendar} value={value} onChoose={choose} />
    </Popover>
  );
}

/** As wide as a digit: the button keeps its width while a date is typed. */
const FIGURE_SPACE = '\u2007';

/** The popover would take its first button, which turns the month. */
function focusDay(event: Event) {
  event.preventDefault();
  (event.currentTarget as HTMLElement).querySelector<HTMLElement>('[data-day][tabindex="0"]')?.focus();
}
