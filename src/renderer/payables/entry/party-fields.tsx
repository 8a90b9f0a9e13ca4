import { useQuery } from '@tanstack/react-query';
import { CategorySelect, SupplierSelect } from '../../products/registries/registry-selects.tsx';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { Select } from '../../shell/ui/fields/select.tsx';
import { colaboradoresQuery } from '../../staff/colaboradores.ts';
import { tiposConta } from '../conta-pagar-record.ts';
import { type BillForm, isSalary } from './bill-form.ts';

interface PartyFieldsProps {
  values: BillForm;
  error?: string | null;
  onChange: (changes: Partial<BillForm>) => void;
  /** A new bill that pays a salary has no category. */
  salaryClearsCategory?: boolean;
}

/** Whom a bill is paid to and what it is for. */
export function PartyFields({ values, error, onChange, salaryClearsCategory = false }: PartyFieldsProps) {
  const staff = useQuery(colaboradoresQuery());
  return (
    <div className="grid gap-4 sm:grid-cols-2">
      <Field label="Fornecedor">
        <SupplierSelect
          placeholder="Selecione..."
          value={values.fornecedor_id}
          onValueChange={(fornecedor_id) => onChange({ fornecedor_id })}
        />
      </Field>
      <Field label="Categoria">
        <CategorySelect
          tipo="contas_pagar"
          placeholder="Selecione..."
          value={values.categoria_id}
          onValueChange={(categoria_id) => onChange({ categoria_id })}
        />
      </Field>
      <Field label="Tipo de Conta">
        <Select
          options={tiposConta}
          value={values.tipo_conta}
          onValueChange={(tipo_conta) =>
            onChange({
              tipo_conta,
              ...(!isSalary({ tipo_conta }) && { colaborador_id: '' }),
              ...(isSalary({ tipo_conta }) && salaryClearsCategory && { categoria_id: '' }),
            })
          }
        />
      </Field>
      {isSalary(values) && (
        <div>
          <Field label="Colaborador" required error={error}>
            <Select
              placeholder={values.colaborador_id && staff.isSuccess ? 'Saiu da equipe' : 'Selecione...'}
              options={(staff.data ?? []).map(({ id, nome }) => ({ value: id, label: nome }))}
              value={values.colaborador_id}
              onValueChange={(colaborador_id) => onChange({ colaborador_id })}
            />
          </Field>
          <FailedReadNotice query={staff}>Não foi possível carregar os colaboradores.</FailedReadNotice>
        </div>
      )}
    </div>
  );
}
