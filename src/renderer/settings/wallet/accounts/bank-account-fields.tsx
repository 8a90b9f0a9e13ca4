import { useQuery } from '@tanstack/react-query';
import type { ContaBancariaForm } from '../../../data/company/carteira-record.ts';
import { onlyDigits } from '../../../data/digits.ts';
import type { FormFields } from '../../../shell/form/use-form.ts';
import { Combobox } from '../../../shell/ui/fields/combobox.tsx';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { MaskedTextField } from '../../../shell/ui/fields/masked-text-field.tsx';
import { Select } from '../../../shell/ui/fields/select.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { banksQuery } from './banks.ts';
import { companyAsHolder, type HolderCompany } from './payout-account-form.ts';
import { BANK_ACCOUNT_TYPES } from './payout-account-rules.ts';

type AccountForm = FormFields<ContaBancariaForm>;

/** Cells of the form's grid of two columns. */
export function BankAccountFields({ form, company }: { form: AccountForm; company: HolderCompany }) {
  const isCompanys = form.values.mesma_titularidade;
  const holder = isCompanys ? companyAsHolder(company) : form.values;
  return (
    <>
      <BankField form={form} />
      <Field label="Agencia sem digito" required>
        <MaskedTextField mask={onlyDigits} {...form.field('agencia')} />
      </Field>
      <Field label="Conta com digito" required>
        <MaskedTextField mask={onlyDigits} {...form.field('conta_com_digito')} />
      </Field>
      <Field label="Tipo de conta">
        <Select options={BANK_ACCOUNT_TYPES} {...form.field('tipo_conta')} />
      </Field>
      <Field label="Mesma titularidade?">
        <Select
          options={YES_OR_NO}
          value={isCompanys ? 'sim' : 'nao'}
          onValueChange={(answer) => form.change({ ...companyAsHolder(company), mesma_titularidade: answer === 'sim' })}
        />
      </Field>
      <Field label="Nome do destinatario" required>
        <TextField
          {...form.text('nome_destinatario')}
          value={holder.nome_destinatario}
          readOnly={isCompanys}
          className={readOnlyClasses}
        />
      </Field>
      <Field label="CPF/CNPJ do destinatario" required>
        <MaskedTextField
          mask={onlyDigits}
          {...form.field('cpf_cnpj_destinatario')}
          value={holder.cpf_cnpj_destinatario}
          readOnly={isCompanys}
          className={readOnlyClasses}
        />
      </Field>
    </>
  );
}

const YES_OR_NO = [
  { value: 'sim', label: 'Sim' },
  { value: 'nao', label: 'Nao' },
] as const;

const readOnlyClasses = 'read-only:border-line read-only:bg-sunken';

function BankField({ form }: { form: AccountForm }) {
  const { data: banks = [], isLoading, isLoadingError, refetch } = useQuery(banksQuery());
  const failure = (
    <>
      Não foi possível carregar a lista de instituições.{' '}
      <button type="button" onClick={() => refetch()} className="font-medium text-accent-ink underline">
        Tentar Novamente
      </button>
    </>
  );

  return (
    <Field
      label="Instituicao bancaria"
      required
      hint={isLoading ? 'Carregando lista de instituicoes...' : isLoadingError && failure}
      className="sm:col-span-2"
    >
      <Combobox
        options={banks.map(({ code, name, fullName }) => ({
          value: code,
          label: `${code} - ${name}`,
          // As it stands on statements: 033.
          keywords: `${code.padStart(3, '0')} ${fullName}`,
        }))}
        value={form.values.banco_codigo}
        onValueChange={(banco_codigo) =>
          form.change({ banco_codigo, banco_nome: banks.find(({ code }) => code === banco_codigo)?.name ?? '' })
        }
        placeholder="Selecionar instituicao"
        searchPlaceholder="Pesquisar banco por nome ou codigo"
        noMatchText="Nenhuma instituicao encontrada."
        loading={isLoading}
      />
    </Field>
  );
}
