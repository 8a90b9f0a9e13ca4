import { ChevronLeft, ChevronRight } from 'lucide-react';
import { type KeyboardEvent, useEffect, useRef, useState } from 'react';
import { useBusinessDay } from '../../use-business-day.ts';
import { classes } from '../classes.ts';
import { IconButton } from '../icon-button.tsx';
import { addMonths, dayAfterKey, monthOf, monthWeeks } from './calendar-days.ts';

export interface DayCalendarProps {
  /** yyyy-mm-dd, or empty. */
  value: string;
  onChoose: (day: string) => void;
  /** The first day that can be chosen. */
  min?: string;
  /** Days that hold something, such as appointments. */
  markedDays?: ReadonlySet<string>;
}

/** One month of days, moved through with the arrow keys. */
export function DayCalendar({ value, onChoose, min = '', markedDays }: DayCalendarProps) {
  const today = useBusinessDay();
  const [active, setActive] = useState(value || (today < min ? min : today));
  const grid = useRef<HTMLTableElement>(null);
  const followsKeys = useRef(true);
  const month = monthOf(active);

  useEffect(() => {
    if (followsKeys.current) grid.current?.querySelector<HTMLElement>(`[data-day="${active}"]`)?.focus();
    followsKeys.current = false;
  }, [active]);

  function press(event: KeyboardEvent) {
    const next = dayAfterKey(active, event.key);
    if (!next) return;
    event.preventDefault();
    followsKeys.current = true;
    setActive(next < min ? min : next);
  }

  return (
    <div className="w-70 max-w-full">
      <div className="mb-1 flex items-center justify-between">
        <IconButton label="Mês anterior" onClick={() => setActive(addMonths(active, -1))}>
          <ChevronLeft />
        </IconButton>
        <p aria-live="polite" className="font-semibold first-letter:uppercase">
          {monthTitle.format(new Date(`${month}T12:00Z`))}
        </p>
        <IconButton label="Próximo mês" onClick={() => setActive(addMonths(active, 1))}>
          <ChevronRight />
        </IconButton>
      </div>
      <table ref={grid} className="w-full table-fixed text-center" onKeyDown={press}>
        <thead>
          <tr className="h-8 text-xs text-ink-muted">
            {weekdays.map(({ short, long }) => (
              <th key={short} abbr={long} className="font-normal">
                {short}
              </th>
            ))}
          </tr>
        </thead>
        <tbody>
          {monthWeeks(month).map((week) => (
            <tr key={week[0]} className={week.some((day) => monthOf(day) === month) ? undefined : 'invisible'}>
              {week.map((day) => (
                <td key={day} className="p-0">
                  <button
                    type="button"
                    data-day={day}
                    tabIndex={day === active ? 0 : -1}
                    disabled={day < min}
                    aria-label={dayTitle.format(new Date(`${day}T12:00Z`)) + (markedDays?.has(day) ? ', marcado' : '')}
                    aria-pressed={day === value}
                    aria-current={day === today ? 'date' : undefined}
                    className={classes(
                      'relative size-10 rounded-control hover:bg-sunken aria-[current=date]:font-semibold aria-[current=date]:text-accent-ink disabled:text-ink-faint aria-pressed:bg-accent aria-pressed:text-white! pointer-fine:laptop:h-8',
                      monthOf(day) !== month && 'text-ink-faint',
                      markedDays?.has(day) &&
                        'after:absolute after:bottom-1 after:left-1/2 after:size-1.5 after:-translate-x-1/2 after:rounded-full after:bg-accent aria-pressed:after:bg-white pointer-fine:laptop:after:bottom-0.5',
                    )}
                    onClick={() => onChoose(day)}
                  >
                    {Number(day.slice(-2))}
                  </button>
                </td>
              ))}
            </tr>
          ))}
        </tbody>
      </table>
    </div>
  );
}

const monthTitle = new Intl.DateTimeFormat('pt-BR', { month: 'long', year: 'numeric', timeZone: 'UTC' });
const dayTitle = new Intl.DateTimeFormat('pt-BR', { dateStyle: 'full', timeZone: 'UTC' });

const weekdays = [
  { short: 'Dom', long: 'Domingo' },
  { short: 'Seg', long: 'Segunda-feira' },
  { short: 'Ter', long: 'Terça-feira' },
  { short: 'Qua', long: 'Quarta-feira' },
  { short: 'Qui', long: 'Quinta-feira' },
  { short: 'Sex', long: 'Sexta-feira' },
  { short: 'Sáb', long: 'Sábado' },
];
