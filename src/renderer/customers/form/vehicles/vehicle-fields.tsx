import { onlyDigits } from '../../../data/digits.ts';
import type { FormFields } from '../../../shell/form/use-form.ts';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import type { VeiculoClientePayload } from '../../cliente-record.ts';

export function VehicleFields({ form }: { form: FormFields<VeiculoClientePayload> }) {
  const { values, errors, change, text } = form;
  return (
    <>
      <Field label="Veículo" required error={errors.nome} className="col-span-full">
        <TextField maxLength={100} placeholder="Ex: Honda Civic" {...text('nome')} />
      </Field>
      <Field label="Cor">
        <TextField maxLength={40} placeholder="Ex: Branco" {...text('cor')} />
      </Field>
      <Field label="Placa">
        <TextField maxLength={8} placeholder="ABC1D23" {...text('placa', (typed) => typed.toUpperCase())} />
      </Field>
      <Field label="KM">
        <TextField
          inputMode="numeric"
          maxLength={9}
          placeholder="Ex: 45000"
          value={values.km ?? ''}
          onChange={(event) => change({ km: wholeNumber(event.target.value) })}
        />
      </Field>
      <Field label="Ano">
        <TextField
          inputMode="numeric"
          maxLength={4}
          placeholder="Ex: 2015"
          value={values.ano ?? ''}
          onChange={(event) => change({ ano: wholeNumber(event.target.value) })}
        />
      </Field>
    </>
  );
}

/** A browser's number field would read 45.000 as 45. */
function wholeNumber(typed: string): number | undefined {
  const digits = onlyDigits(typed);
  return digits ? Number(digits) : undefined;
}
