import { ArrowRight } from 'lucide-react';
import { useRef } from 'react';
import { WeekdayRow } from '../../shell/company/weekday-row.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { type BusinessDay, settledClosingTime, USUAL_CLOSING, USUAL_OPENING } from './business-hours-rules.ts';

interface BusinessHoursDayRowProps {
  label: string;
  day: BusinessDay | undefined;
  onChange: (changes: BusinessDay) => void;
}

export function BusinessHoursDayRow({ label, day = {}, onChange }: BusinessHoursDayRowProps) {
  return (
    <fieldset aria-label={label} className="min-w-0 py-2">
      <WeekdayRow label={label} isOpen={!day.fechado} onOpenChange={(isOpen) => onChange({ fechado: !isOpen })}>
        {day.fechado ? (
          <p className="text-ink-faint">Não atende neste dia</p>
        ) : (
          <div className="flex items-end gap-2 max-sm:w-full sm:items-center">
            <TimeField
              label="Abre às"
              value={day.abertura ?? USUAL_OPENING}
              onValueChange={(abertura) => onChange({ abertura })}
              settle={(entered) => entered || USUAL_OPENING}
            />
            <ArrowRight className="my-3 size-4 shrink-0 text-ink-faint" />
            <TimeField
              label="Fecha às"
              value={day.fechamento ?? USUAL_CLOSING}
              onValueChange={(fechamento) => onChange({ fechamento })}
              settle={settledClosingTime}
            />
          </div>
        )}
      </WeekdayRow>
    </fieldset>
  );
}

interface TimeFieldProps {
  label: string;
  value: string;
  onValueChange: (time: string) => void;
  /** Corrects an entry when the field is left. On the way to 02:00 it holds 00:00 for a keystroke. */
  settle: (entered: string) => string;
}

function TimeField({ label, value, onValueChange, settle }: TimeFieldProps) {
  const valueAtFocus = useRef(value);
  return (
    // biome-ignore lint/a11y/noLabelWithoutControl: TextField draws the input.
    <label className="flex min-w-0 gap-x-2 gap-y-1 max-sm:flex-1 max-sm:flex-col sm:items-center">
      <span className="text-xs whitespace-nowrap text-ink-muted">{label}</span>
      <TextField
        type="time"
        value={value}
        onChange={(event) => onValueChange(event.target.value)}
        onFocus={() => {
          valueAtFocus.current = value;
        }}
        onBlur={() => value !== valueAtFocus.current && onValueChange(settle(value))}
      />
    </label>
  );
}
