import { ChevronLeft, ChevronRight } from 'lucide-react';
import { useMemo } from 'react';
import { localDay } from '../../data/days.ts';
import { IconButton } from '../ui/icon-button.tsx';
import { repeat } from '../ui/skeleton.tsx';
import { useDeviceDay } from '../use-business-day.ts';
import type { Reminder } from './lembretes-record.ts';
import { REMINDER_MONTH_NAMES, REMINDER_WEEKDAY_ABBREVIATIONS } from './month-names.ts';
import { ReminderDayCell } from './reminder-day-cell.tsx';
import { reminderMonthDays, reminderOccursOn } from './reminder-days-rules.ts';

interface ReminderMonthProps {
  /** The month's first day. */
  month: Date;
  onMonthChange: (month: Date) => void;
  reminders: readonly Reminder[];
  isLoading: boolean;
  chosenDay: Date | null;
  onChooseDay: (day: Date) => void;
}

export function ReminderMonth({
  month,
  onMonthChange,
  reminders,
  isLoading,
  chosenDay,
  onChooseDay,
}: ReminderMonthProps) {
  const days = useMemo(
    () =>
      reminderMonthDays(month.getFullYear(), month.getMonth()).map((date) => ({
        date,
        reminders: reminders.filter((reminder) => reminderOccursOn(reminder, date)),
      })),
    [month, reminders],
  );
  const today = useDeviceDay();
  const turn = (months: number) => onMonthChange(new Date(month.getFullYear(), month.getMonth() + months, 1));

  return (
    <section className="flex min-h-0 flex-1 flex-col overflow-hidden rounded-card bg-surface shadow-card">
      <div className="flex h-14 shrink-0 items-center justify-between px-2">
        <IconButton label="Mês anterior" onClick={() => turn(-1)}>
          <ChevronLeft />
        </IconButton>
        <h2 aria-live="polite" className="text-base font-semibold">
          {REMINDER_MONTH_NAMES[month.getMonth()]} {month.getFullYear()}
        </h2>
        <IconButton label="Próximo mês" onClick={() => turn(1)}>
          <ChevronRight />
        </IconButton>
      </div>
      <div className="grid h-8 shrink-0 grid-cols-7 items-center bg-sunken text-center text-xs text-ink-muted">
        {REMINDER_WEEKDAY_ABBREVIATIONS.map((weekday) => (
          <span key={weekday}>{weekday}</span>
        ))}
      </div>
      {isLoading ? (
        <p role="status" className="flex flex-1 items-center justify-center p-6 text-ink-muted">
          Carregando...
        </p>
      ) : (
        <div className="grid min-h-0 flex-1 auto-rows-[minmax(min-content,1fr)] grid-cols-7 gap-px overflow-y-auto bg-line">
          <OtherMonth days={month.getDay()} />
          {days.map(({ date, reminders: ofDay }) => (
            <ReminderDayCell
              key={date.getDate()}
              date={date}
              reminders={ofDay}
              isToday={localDay(date) === today}
              isChosen={date.getTime() === chosenDay?.getTime()}
              onChoose={() => onChooseDay(date)}
            />
          ))}
          <OtherMonth days={6 - ((month.getDay() + days.length - 1) % 7)} />
        </div>
      )}
    </section>
  );
}

/** Fills up the first and the last week. */
function OtherMonth({ days }: { days: number }) {
  return repeat(days, (day) => <div key={day} className="bg-canvas" />);
}
