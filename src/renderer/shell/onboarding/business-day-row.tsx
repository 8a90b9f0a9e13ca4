/*
 * Edits the opening hours of one weekday: a switch for open or closed and, on an open day, two
 * time fields. The day belongs to the parent; each edit hands back a full copy with one property
 * changed.
 */
import { useId } from 'react';
import type { HorarioFuncionamento } from '../../data/company/horarios-funcionamento-record.ts';
import { WeekdayRow } from '../company/weekday-row.tsx';
import { TextField } from '../ui/fields/text-field.tsx';
import { ONBOARDING_WEEKDAYS } from './opening-hours.ts';

interface BusinessDayRowProps {
  day: HorarioFuncionamento;
  /**
   * Decided by the parent; the row itself does not check the times.
   */
  isWrong: boolean;
  onChange: (day: HorarioFuncionamento) => void;
}

/** A closed day keeps its times. */
export function BusinessDayRow({ day, isWrong, onChange }: BusinessDayRowProps) {
  // Ties both time fields to the one message below them, with an id that differs from row to row.
  const messageId = useId();
  // The record holds just the key of the weekday; a key that is not in the list gives an empty
  // label.
  const label = ONBOARDING_WEEKDAYS.find(({ key }) => key === day.dia_semana)?.label ?? '';
  // `field` is both the property read and the one written, while `name` goes into the accessible
  // label. A null time is shown as an empty field.
  const time = (field: 'abertura' | 'fechamento', name: string) => (
    <TextField
      type="time"
      aria-label={`${label}: ${name}`}
      aria-invalid={isWrong || undefined}
      aria-describedby={isWrong ? messageId : undefined}
      value={day[field] ?? ''}
      onChange={(event) => onChange({ ...day, [field]: event.target.value })}
    />
  );

  return (
    <div className="py-2">
      <WeekdayRow label={label} isOpen={!day.fechado} onOpenChange={(open) => onChange({ ...day, fechado: !open })}>
        {!day.fechado && (
          <div className="flex w-80 max-w-full items-center gap-2">
            {time('abertura', 'abertura')}
            às
            {time('fechamento', 'fechamento')}
          </div>
        )}
      </WeekdayRow>
      {isWrong && (
        <p id={messageId} className="pb-1 text-xs font-medium text-danger-ink">
          Informe a abertura e um fechamento diferente dela.
        </p>
      )}
    </div>
  );
}
