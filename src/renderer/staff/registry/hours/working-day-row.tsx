import type { ReactNode } from 'react';
import { WeekdayRow } from '../../../shell/company/weekday-row.tsx';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import type { HorarioTrabalho } from '../../horario-trabalho-record.ts';
import { withWork } from './working-week.ts';

interface WorkingDayRowProps {
  label: string;
  day: HorarioTrabalho;
  onChange: (day: HorarioTrabalho) => void;
}

export function WorkingDayRow({ label, day, onChange }: WorkingDayRowProps) {
  const time = (field: 'entrada' | 'saida' | 'intervalo_inicio' | 'intervalo_fim', name: ReactNode) => (
    <Field label={name}>
      <TextField
        type="time"
        value={day[field] ?? ''}
        onChange={(event) => onChange({ ...day, [field]: event.target.value })}
      />
    </Field>
  );

  return (
    <fieldset aria-label={label} className="min-w-0 py-3">
      <WeekdayRow
        label={label}
        isOpen={day.ativo}
        states={['Ativo', 'Folga']}
        onOpenChange={(ativo) => onChange(withWork(day, ativo))}
      >
        {day.ativo && (
          <div className="grid w-full grid-cols-2 items-end gap-x-3 gap-y-2 pb-1 xl:w-auto xl:flex-1 xl:grid-cols-[8rem_8rem_1fr_1fr]">
            {time('entrada', 'Entrada')}
            {time('saida', 'Saída')}
            {time('intervalo_inicio', optional('Intervalo (Almoço) início'))}
            {time('intervalo_fim', optional('Intervalo (Almoço) fim'))}
          </div>
        )}
      </WeekdayRow>
      {day.ativo && (day.intervalo_inicio || day.intervalo_fim) && (
        <p className="text-xs text-ink-muted">
          Durante o intervalo, o colaborador fica indisponível para novos agendamentos.
        </p>
      )}
    </fieldset>
  );
}

const optional = (label: string) => (
  <>
    {label} <span className="text-xs font-normal text-ink-muted">(opcional)</span>
  </>
);
