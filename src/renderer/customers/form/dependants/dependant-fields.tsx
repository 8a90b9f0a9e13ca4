import { maskCpf } from '../../../data/input-masks.ts';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { MaskedTextField } from '../../../shell/ui/fields/masked-text-field.tsx';
import { Select } from '../../../shell/ui/fields/select.tsx';
import { TextArea } from '../../../shell/ui/fields/text-area.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { type DependenteClientePayload, PARENTESCO_OPTIONS } from '../../cliente-record.ts';
import type { EntryFieldsProps } from '../lists/entry-form-modal.tsx';
import { textBinding } from '../text-binding.ts';

export function DependantFields({ values, error, onChange }: EntryFieldsProps<DependenteClientePayload>) {
  const text = textBinding<'nome' | 'data_nascimento' | 'observacao'>(values, onChange);
  return (
    <>
      <Field label="Nome" required error={error} className="col-span-full">
        <TextField maxLength={100} placeholder="Ex: Pedro Oliveira" {...text('nome')} />
      </Field>
      <Field label="CPF">
        <MaskedTextField
          mask={maskCpf}
          placeholder="000.000.000-00"
          value={values.cpf}
          onValueChange={(cpf) => onChange({ cpf })}
        />
      </Field>
      <Field label="Data de nascimento">
        <TextField type="date" max="9999-12-31" {...text('data_nascimento')} />
      </Field>
      <Field label="Parentesco" className="col-span-full">
        <Select
          options={kinships}
          placeholder="Selecione o parentesco..."
          value={values.parentesco || null}
          onValueChange={(parentesco) => onChange({ parentesco })}
        />
      </Field>
      <Field label="Observação" className="col-span-full">
        <TextArea maxLength={500} {...text('observacao')} />
      </Field>
    </>
  );
}

const kinships = PARENTESCO_OPTIONS.map((value) => ({ value, label: value }));
