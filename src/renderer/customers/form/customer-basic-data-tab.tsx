import type { FormFields } from '../../shell/form/use-form.ts';
import { typedByHand } from '../../shell/keys/marks.ts';
import { DateField } from '../../shell/ui/fields/date-field.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { ViewSwitch } from '../../shell/ui/view-switch.tsx';
import { lookupCnpj } from '../lookup-cnpj.ts';
import { type CustomerFormData, withCompany } from './customer-form.ts';
import { LookupLabel } from './lookup-label.tsx';
import { useLookup } from './use-lookup.ts';

export function CustomerBasicDataTab({ form }: { form: FormFields<CustomerFormData> }) {
  const { values, errors, change, text, field } = form;
  const cnpjLookup = useLookup(companyRegister, (company) => {
    change((typed) => withCompany(typed, company));
    toast.success('CNPJ encontrado', 'Dados da Receita Federal preenchidos automaticamente.');
  });

  function typeCnpj(cnpj: string) {
    change({ cnpj });
    void cnpjLookup.lookUp(cnpj);
  }

  return (
    <div className="grid gap-x-5 gap-y-4 md:grid-cols-2">
      <ViewSwitch
        label="Tipo de cliente"
        className="col-span-full *:flex-1 sm:justify-self-start"
        choices={customerTypes}
        {...field('tipo_cliente')}
      />
      {values.tipo_cliente === 'PJ' ? (
        <div key="company" className="contents">
          <Field label={<LookupLabel busy={cnpjLookup.isRunning && 'Buscando na Receita...'}>CNPJ</LookupLabel>}>
            <TextField
              maxLength={18}
              placeholder="00.000.000/0000-00"
              readOnly={cnpjLookup.isRunning}
              value={values.cnpj}
              onChange={(event) => typeCnpj(event.target.value)}
            />
          </Field>
          <Field label="Inscrição Estadual">
            <TextField maxLength={30} placeholder="Inscrição Estadual" {...text('inscricao_estadual')} />
          </Field>
          <Field label="Razão Social" required error={errors.nome}>
            <TextField maxLength={100} placeholder="Ex: Empresa Ltda." {...text('nome')} />
          </Field>
          <Field label="Nome Fantasia">
            <TextField maxLength={255} placeholder="Ex: Padaria do Bairro" {...text('nome_fantasia')} />
          </Field>
        </div>
      ) : (
        <div key="person" className="contents">
          <Field label="Nome do Cliente" required error={errors.nome}>
            <TextField {...typedByHand} maxLength={100} placeholder="Ex: Maria Oliveira" {...text('nome')} />
          </Field>
          <Field label="CPF">
            <TextField
              inputMode="numeric"
              isTypedAnew={false}
              maxLength={14}
              placeholder="000.000.000-00"
              {...text('cpf')}
            />
          </Field>
          <Field label="RG">
            <TextField maxLength={20} placeholder="00.000.000-0" {...text('rg')} />
          </Field>
          <Field label="Data de Nascimento">
            <DateField {...field('data_nascimento')} />
          </Field>
        </div>
      )}
      <hr className="col-span-full my-1 border-line" />
      <Field label="Email">
        <TextField inputMode="email" maxLength={100} placeholder="Ex: maria@exemplo.com.br" {...text('email')} />
      </Field>
      <Field label="Telefone">
        <TextField type="tel" maxLength={20} placeholder="Ex: (11) 99999-9999" {...text('telefone')} />
      </Field>
    </div>
  );
}

const customerTypes = [
  { value: 'PF', label: 'Pessoa Física' },
  { value: 'PJ', label: 'Pessoa Jurídica' },
] as const;

const companyRegister = {
  length: 14,
  ask: lookupCnpj,
  failureTitle: 'Não foi possível buscar o CNPJ',
  failureAdvice: 'Preencha os dados manualmente.',
};
