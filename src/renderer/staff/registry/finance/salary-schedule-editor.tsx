import { typedDay } from '../../../data/days.ts';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../../shell/ui/fields/money-field.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { ViewSwitch } from '../../../shell/ui/view-switch.tsx';
import type { ParcelaSalario } from '../../colaborador-record.ts';
import { FormSection } from '../form-section.tsx';
import { SalaryPreview } from './salary-preview.tsx';
import { type SalarySchedule, withInstalment, withPeriodicity } from './salary-schedule.ts';
import { WeeklySalaryFields } from './weekly-salary-fields.tsx';

interface SalaryScheduleEditorProps {
  value: SalarySchedule;
  onValueChange: (schedule: SalarySchedule) => void;
}

/** How often a salary is paid, when and how much. The tab around it saves it. */
export function SalaryScheduleEditor({ value: schedule, onValueChange }: SalaryScheduleEditorProps) {
  const { periodicidade, parcelas } = schedule;
  const setInstalments = (changed: ParcelaSalario[]) => onValueChange({ periodicidade, parcelas: changed });
  const instalment = (place: number) => ({
    parcela: parcelas[place],
    onChange: (changes: Partial<ParcelaSalario>) => setInstalments(withInstalment(parcelas, place, changes)),
  });

  return (
    <div className="grid items-start gap-4 xl:grid-cols-[1fr_20rem]">
      <div className="min-w-0 space-y-4">
        <FormSection title="Tipo de pagamento">
          <ViewSwitch
            label="Tipo de pagamento"
            choices={periodicities}
            value={periodicidade}
            onValueChange={(next) => onValueChange(withPeriodicity(schedule, next))}
            className="flex sm:inline-flex max-sm:*:flex-1 max-sm:*:px-1"
          />
        </FormSection>
        <FormSection title="Configuracao">
          {periodicidade === 'mensal' && (
            <DatedInstalment {...instalment(0)} amountLabel="Valor mensal (R$)" dayPlaceholder="Ex: 15" />
          )}
          {periodicidade === 'quinzenal' && (
            <div className="grid gap-4 lg:grid-cols-2">
              {['Ex: 10', 'Ex: 25'].map((dayPlaceholder, place) => (
                <fieldset key={dayPlaceholder} className="min-w-0">
                  <legend className="mb-2 font-medium">Parcela {place + 1}</legend>
                  <DatedInstalment {...instalment(place)} amountLabel="Valor (R$)" dayPlaceholder={dayPlaceholder} />
                </fieldset>
              ))}
            </div>
          )}
          {periodicidade === 'semanal' && <WeeklySalaryFields parcelas={parcelas} onChange={setInstalments} />}
          {periodicidade === 'diario' && (
            <Field label="Valor diário (R$)" className="max-w-60">
              <MoneyField
                value={parcelas[0]?.valor_centavos ?? null}
                onValueChange={(valor_centavos) =>
                  setInstalments(withInstalment(parcelas, 0, { valor_centavos, dia_pagamento: null }).slice(0, 1))
                }
              />
            </Field>
          )}
        </FormSection>
      </div>
      <SalaryPreview schedule={schedule} />
    </div>
  );
}

const periodicities = [
  { value: 'mensal', label: 'Mensal' },
  { value: 'quinzenal', label: 'Quinzenal' },
  { value: 'semanal', label: 'Semanal' },
  { value: 'diario', label: 'Diário' },
] as const;

interface DatedInstalmentProps {
  parcela: ParcelaSalario | undefined;
  onChange: (changes: Partial<ParcelaSalario>) => void;
  amountLabel: string;
  dayPlaceholder: string;
}

/** Falls due on a day of the month. */
function DatedInstalment({ parcela, onChange, amountLabel, dayPlaceholder }: DatedInstalmentProps) {
  return (
    <div className="grid grid-cols-2 gap-4">
      <Field label="Dia do mes">
        <TextField
          inputMode="numeric"
          placeholder={dayPlaceholder}
          value={parcela?.dia_pagamento ?? ''}
          onChange={(event) => {
            const day = typedDay(event.target.value.replace(/\D/g, ''));
            onChange({ dia_pagamento: day === '' ? null : Number(day) });
          }}
        />
      </Field>
      <Field label={amountLabel}>
        <MoneyField
          value={parcela?.valor_centavos ?? null}
          onValueChange={(valor_centavos) => onChange({ valor_centavos })}
        />
      </Field>
    </div>
  );
}
