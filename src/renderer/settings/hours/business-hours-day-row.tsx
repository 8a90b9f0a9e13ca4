import { ArrowRight } from 'lucide-react';
import { WeekdayRow } from '../../shell/company/weekday-row.tsx';
import { type BusinessDay, settledClosingTime, USUAL_CLOSING, USUAL_OPENING } from './business-hours-rules.ts';
import { BusinessTimeField, type BusinessTimeFieldProps } from './business-time-field.tsx';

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

function TimeField({ label, ...time }: BusinessTimeFieldProps & { label: string }) {
  return (
    // biome-ignore lint/a11y/noLabelWithoutControl: BusinessTimeField draws the input.
    <label className="flex min-w-0 gap-x-2 gap-y-1 max-sm:flex-1 max-sm:flex-col sm:items-center">
      <span className="text-xs whitespace-nowrap text-ink-muted">{label}</span>
      <BusinessTimeField {...time} />
    </label>
  );
}
