import { Checkbox } from '../../../shell/ui/fields/checkbox.tsx';
import { MoneyField } from '../../../shell/ui/fields/money-field.tsx';
import { Select } from '../../../shell/ui/fields/select.tsx';
import type { ParcelaSalario } from '../../colaborador-record.ts';
import { MONDAY, WEEKS_OF_MONTH, withWeek } from './salary-schedule.ts';

interface WeeklySalaryFieldsProps {
  parcelas: readonly ParcelaSalario[];
  onChange: (parcelas: ParcelaSalario[]) => void;
}

/** In which weeks of the month a salary is paid, on which weekday and how much. */
export function WeeklySalaryFields({ parcelas, onChange }: WeeklySalaryFieldsProps) {
  const changeWeek = (week: number, changes: Partial<ParcelaSalario>) =>
    onChange(parcelas.map((parcela) => (parcela.semana_no_mes === week ? { ...parcela, ...changes } : parcela)));

  return (
    <div className="grid grid-cols-[auto_5.5rem_1fr] items-center gap-x-2 gap-y-2 sm:grid-cols-[auto_1fr_1fr] sm:gap-x-3">
      {['Semana', 'Dia', 'Valor (R$)'].map((title) => (
        <span key={title} aria-hidden="true" className="text-xs text-ink-muted">
          {title}
        </span>
      ))}
      {WEEKS_OF_MONTH.map((week) => {
        const parcela = parcelas.find(({ semana_no_mes }) => semana_no_mes === week);
        return (
          <div key={week} className="contents">
            <Checkbox
              checked={Boolean(parcela)}
              onCheckedChange={(isPaid) => onChange(withWeek(parcelas, week, isPaid))}
            >
              Semana {week}
            </Checkbox>
            <Select
              aria-label={`Dia da semana ${week}`}
              options={weekdays}
              value={String(parcela?.dia_da_semana ?? MONDAY)}
              disabled={!parcela}
              className="max-sm:gap-1 max-sm:px-2 max-sm:text-sm"
              onValueChange={(weekday) => changeWeek(week, { dia_da_semana: Number(weekday) })}
            />
            <MoneyField
              withoutSign
              aria-label={`Valor da semana ${week} (R$)`}
              value={parcela?.valor_centavos ?? null}
              disabled={!parcela}
              className="max-sm:px-1"
              onValueChange={(valor_centavos) => changeWeek(week, { valor_centavos })}
            />
          </div>
        );
      })}
    </div>
  );
}

const weekdays = ['Segunda', 'Terca', 'Quarta', 'Quinta', 'Sexta', 'Sabado', 'Domingo'].map((label, place) => ({
  value: String((place + 1) % 7),
  label,
}));
