import { useRef } from 'react';
import type { FormFields } from '../../shell/form/use-form.ts';
import { DateField } from '../../shell/ui/fields/date-field.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import type { ContractFormValues } from './contract-form-values.ts';

interface ContractDatesProps {
  form: FormFields<ContractFormValues>;
  /** The due date is the day on which the pieces come back, unless it was given another one. */
  isRental: boolean;
}

export function ContractDates({ form, isRental }: ContractDatesProps) {
  /** The return date is empty while another one is being typed. */
  const lastReturn = useRef('');

  function changeReturn(data_fim: string) {
    const before = form.values.data_fim || lastReturn.current;
    lastReturn.current = data_fim || before;
    const goesAlong = isRental && data_fim && before && form.values.data_vencimento === before;
    form.change(goesAlong ? { data_fim, data_vencimento: data_fim } : { data_fim });
  }

  return (
    <div className="grid gap-x-5 gap-y-4 sm:grid-cols-3">
      <Field label="Data do evento">
        <DateField {...form.field('data_inicio')} />
      </Field>
      <Field label="Data da devolução">
        <DateField value={form.values.data_fim} onValueChange={changeReturn} />
      </Field>
      <Field label="Data de vencimento do contrato">
        <DateField {...form.field('data_vencimento')} />
      </Field>
    </div>
  );
}
