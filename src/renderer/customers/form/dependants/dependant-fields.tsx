import { maskCpf } from '../../../data/input-masks.ts';
import type { FormFields } from '../../../shell/form/use-form.ts';
import { DateField } from '../../../shell/ui/fields/date-field.tsx';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { MaskedTextField } from '../../../shell/ui/fields/masked-text-field.tsx';
import { Select } from '../../../shell/ui/fields/select.tsx';
import { TextArea } from '../../../shell/ui/fields/text-area.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { type DependenteClientePayload, PARENTESCO_OPTIONS } from '../../cliente-record.ts';

export function DependantFields({ form }: { form: FormFields<DependenteClientePayload> }) {
  const { values, errors, change, text } = form;
  return (
    <>
      <Field label="Nome" required error={errors.nome} className="col-span-full">
        <TextField maxLength={100} placeholder="Ex: Pedro Oliveira" {...text('nome')} />
      </Field>
      <Field label="CPF">
        <MaskedTextField
          mask={maskCpf}
          placeholder="000.000.000-00"
          value={values.cpf}
          onValueChange={(cpf) => change({ cpf })}
        />
      </Field>
      <Field label="Data de nascimento">
        <DateField value={values.data_nascimento} onValueChange={(data_nascimento) => change({ data_nascimento })} />
      </Field>
      <Field label="Parentesco" className="col-span-full">
        <Select
          options={kinships}
          placeholder="Selecione o parentesco..."
          value={values.parentesco || null}
          onValueChange={(parentesco) => change({ parentesco })}
        />
      </Field>
      <Field label="Observação" className="col-span-full">
        <TextArea maxLength={500} {...text('observacao')} />
      </Field>
    </>
  );
}

const kinships = PARENTESCO_OPTIONS.map((value) => ({ value, label: value }));
