/*
 * Draws the inputs of the company form in three sections: logo, basic data and address. It keeps
 * no values itself: they are read from the form object it is given, and changes go back through
 * that object's `text` bindings or `change`. The logo goes its own way, through an object that
 * holds the file input and the preview, because the picture is not one of the form's values until
 * it has been uploaded.
 */
import { Camera } from 'lucide-react';
import type { ReactNode } from 'react';
import type { Empresa } from '../../data/company/empresa-record.ts';
import { useOfflineMode } from '../../data/offline-mode.ts';
import { CachedImage } from '../cached-image.tsx';
import type { FormFields } from '../form/use-form.ts';
import { Field } from '../ui/fields/field.tsx';
import { MoneyField } from '../ui/fields/money-field.tsx';
import { Select } from '../ui/fields/select.tsx';
import { TextField } from '../ui/fields/text-field.tsx';
import { type CompanyForm, logoUrlOf } from './company-form.ts';
import { REGIMES_TRIBUTARIOS } from './regimes-tributarios.ts';
import { StateCitySelect } from './state-city-select.tsx';
import type { NewLogo } from './use-new-logo.ts';

interface CompanyFormFieldsProps {
  /**
   * Belongs to the caller, which also validates and saves it. The errors shown under the fields
   * are those it holds.
   */
  form: FormFields<CompanyForm>;
  /** As it is stored; none for a new one. */
  company?: Empresa | null;
  /**
   * Here the picture is only picked and previewed. The caller uploads the file when the form is
   * saved.
   */
  logo: NewLogo;
}

export function CompanyFormFields({ form, company, logo }: CompanyFormFieldsProps) {
  const { values, errors, change } = form;
  // Only the change of logo is barred without a connection; the other fields can still be filled
  // in.
  const isOffline = useOfflineMode();
  // Draws one text field together with its label, error and counter. Mind the two hints: the
  // `hint` of the look becomes the placeholder, while the `Field` gets the counter as its hint.
  // With "Centro" in `bairro`, whose `longest` is 50, the counter reads "6/50". The bindings from
  // `form.text` are spread last, so they win over props of the same name set before them.
  const text = (field: TextFieldName, { label, longest, hint, required, type }: TextFieldLook) => {
    // A stored company may lack a value; without the empty string, reading its length would throw.
    const value = values[field] ?? '';
    return (
      <Field label={label} required={required} error={errors[field]} hint={`${value.length}/${longest}`}>
        <TextField type={type} maxLength={longest} placeholder={hint} {...form.text(field)} />
      </Field>
    );
  };

  // The file input is hidden, and the logo button opens it through the ref. A newly picked picture
  // is shown before the stored one, and a company with neither gets the default logo. Monthly
  // revenue is 0 in the form when it is unknown: `|| null` shows that as an empty field, and
  // emptying the field gives null, which becomes 0 again. Validation takes 0 as missing, so it
  // can't be saved.
  return (
    <div className="space-y-6">
      <Section title="Logo da Empresa">
        <button
          type="button"
          disabled={isOffline}
          onClick={() => logo.input.current?.click()}
          className="group relative size-28 overflow-hidden rounded-card border border-line-strong bg-surface"
        >
          <CachedImage url={logo.preview ?? logoUrlOf(company)} alt="" className="size-full object-contain" />
          <span className="absolute inset-0 flex flex-col items-center justify-center gap-1 bg-ink/70 p-2 text-xs font-medium text-white opacity-0 transition-opacity group-hover:opacity-100 group-focus-visible:opacity-100 pointer-coarse:top-auto pointer-coarse:opacity-100">
            <Camera className="size-5 pointer-coarse:hidden" />
            {isOffline ? 'Sem conexão' : 'Clique para alterar'}
          </span>
        </button>
        <input ref={logo.input} type="file" accept="image/*" hidden onChange={logo.choose} />
        {isOffline && <p className="mt-2 text-xs text-ink-muted">Para trocar o logo é preciso ter conexão.</p>}
      </Section>

      <Section title="Informacoes Basicas">
        {text('nome', { label: 'Nome Empresarial', longest: 100, hint: 'Ex: Minha Empresa Ltda', required: true })}
        {text('nome_fantasia', { label: 'Nome Fantasia', longest: 100, hint: 'Ex: Acai da Praca' })}
        {text('cnpj', {
          label: 'Numero de Inscricao (CNPJ)',
          longest: 18,
          hint: 'Ex: 12.345.678/0001-90',
          required: true,
        })}
        <Field label="Regime Tributario" required error={errors.regime_tributario}>
          <Select
            options={REGIMES_TRIBUTARIOS}
            value={values.regime_tributario ?? ''}
            placeholder="Selecione o regime"
            onValueChange={(regime) => change({ regime_tributario: regime })}
          />
        </Field>
        {text('telefone', { label: 'Telefone', longest: 20, hint: 'Ex: (11) 98765-4321', required: true, type: 'tel' })}
        {text('fax', { label: 'Fax', longest: 20, hint: 'Ex: (11) 3333-4444', type: 'tel' })}
        {text('email', {
          label: 'E-mail',
          longest: 100,
          hint: 'Ex: contato@minhaempresa.com.br',
          required: true,
          type: 'email',
        })}
        {text('site', { label: 'Site', longest: 100, hint: 'Ex: https://www.minhaempresa.com.br', type: 'url' })}
        <Field label="Faturamento Mensal" required error={errors.faturamento_mensal_centavos}>
          <MoneyField
            value={values.faturamento_mensal_centavos || null}
            placeholder="Ex: 5000,00"
            onValueChange={(centavos) => change({ faturamento_mensal_centavos: centavos ?? 0 })}
          />
        </Field>
      </Section>

      <Section title="Endereco">
        {text('rua', { label: 'Rua', longest: 100, hint: 'Ex: Rua das Flores, 123', required: true })}
        {text('bairro', { label: 'Bairro', longest: 50, hint: 'Ex: Centro', required: true })}
        <StateCitySelect
          estadoId={values.estado_id ?? ''}
          cidadeId={values.cidade_id ?? ''}
          onEstadoChange={(id) => change({ estado_id: id })}
          onCidadeChange={(id) => change({ cidade_id: id })}
          errors={errors}
          company={company}
        />
        {text('cep', { label: 'CEP', longest: 10, hint: 'Ex: 12345-678', required: true })}
      </Section>
    </div>
  );
}

/**
 * Taken from the parameter of `form.text`, so that a key it doesn't accept fails to compile here
 * too.
 */
type TextFieldName = Parameters<FormFields<CompanyForm>['text']>[0];

interface TextFieldLook {
  label: string;
  /** Most characters. */
  longest: number;
  /**
   * An example shown as the placeholder while the field is empty.
   */
  hint: string;
  /**
   * Concerns only how the field is drawn. Whether saving is refused is decided by `requiredFields`
   * in company-form.ts, so a change here needs the same change there.
   */
  required?: boolean;
  /**
   * Left out for plain text.
   */
  type?: 'tel' | 'email' | 'url';
}

/**
 * Its children become cells of a grid, one column in narrow windows and two from `md` up, so each
 * field should be a single element. The first section has neither the line nor the space above it.
 */
function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <section className="border-t border-line pt-5 first:border-0 first:pt-0">
      <h3 className="mb-4 text-base font-semibold">{title}</h3>
      <div className="grid gap-x-5 gap-y-4 md:grid-cols-2">{children}</div>
    </section>
  );
}
