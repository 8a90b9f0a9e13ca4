/*
 * Shows the form for the company's data as one step of the onboarding. The answers live in the
 * parent and arrive as props; this component keeps only the error messages. Typing passes through
 * `change`, which updates the parent and clears the error of the field concerned. Continuing
 * passes through `advance`, which validates the whole form and either goes on or shows what is
 * wrong.
 */
import { useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { formatCep, formatPhoneBr, maskCnpjInput } from '../../data/input-masks.ts';
import { REGIMES_TRIBUTARIOS } from '../company/regimes-tributarios.ts';
import { focusFirstError } from '../form/first-error.ts';
import { Field } from '../ui/fields/field.tsx';
import { MaskedTextField } from '../ui/fields/masked-text-field.tsx';
import { MoneyField } from '../ui/fields/money-field.tsx';
import { Select } from '../ui/fields/select.tsx';
import { TextField } from '../ui/fields/text-field.tsx';
import { toast } from '../ui/toast.ts';
import {
  type CompanyAnswerErrors,
  type CompanyAnswers,
  isCompanyFilledIn,
  validateCompanyAnswers,
} from './company-answers.ts';
import { CompanyPlaceFields } from './company-place-fields.tsx';
import { OnboardingLayout } from './onboarding-layout.tsx';
import { ONBOARDING_STEPS } from './onboarding-steps.ts';
import type { StepProps } from './step-props.ts';

/**
 * The button to continue is enabled by `isCompanyFilledIn`, so answers that are present but wrong
 * can still be submitted and get their messages.
 */
export function CompanyStep({ answers: { company }, onChange, onBack, onContinue }: StepProps) {
  // Empty until the first attempt to continue, so nobody sees errors while filling in the form for
  // the first time.
  const [errors, setErrors] = useState<CompanyAnswerErrors>({});
  // The element around the fields, within which the first error is looked for.
  const fields = useRef<HTMLDivElement>(null);

  // Merges into the company of the current render. Fields that change together must come in one
  // call, as a second call in the same event would start from the old company and lose the first
  // change.
  function change(changes: Partial<CompanyAnswers>) {
    // `onChange` gets the whole company, not the changed fields alone, hence the spread.
    onChange({ company: { ...company, ...changes } });
    // Goes by the keys of `changes`, whatever their values: a new state comes with a null city and
    // so clears the errors of both. Errors of other fields stay until those are edited or the form
    // is submitted again. Leaving the e-mail field trims it and puts it in lower case through
    // `onChange` directly, which keeps its error on screen.
    const untouched = Object.entries(errors).filter(([field]) => !(field in changes));
    setErrors(Object.fromEntries(untouched));
  }

  // Nothing is saved here; with right answers it just hands over to the parent.
  function advance() {
    const wrong = validateCompanyAnswers(company);
    if (Object.keys(wrong).length === 0) return onContinue();
    // React would otherwise draw the errors after this function has ended, and the next line would
    // search fields that are not marked yet.
    flushSync(() => setErrors(wrong));
    focusFirstError(fields.current);
    // Comes in addition to the messages at the fields, which may be out of view in a long form.
    toast.error('Revise os dados', 'Preencha os campos obrigatórios para continuar.');
  }

  return (
    <OnboardingLayout
      step={ONBOARDING_STEPS[1]}
      canAdvance={isCompanyFilledIn(company)}
      onBack={onBack}
      onContinue={advance}
    >
      <div ref={fields} className="grid gap-x-5 gap-y-4 md:grid-cols-2">
        <Field label="Razão Social" required error={errors.nomeEmpresa}>
          <TextField
            value={company.nomeEmpresa}
            placeholder="12.345.678 EMPRESA LTDA"
            onChange={(event) => change({ nomeEmpresa: event.target.value })}
          />
        </Field>
        <Field label="Nome Fantasia" required error={errors.nomeFantasia}>
          <TextField
            value={company.nomeFantasia}
            placeholder="Empresa Exemplo"
            onChange={(event) => change({ nomeFantasia: event.target.value })}
          />
        </Field>
        <Field label="CNPJ" required error={errors.cnpj}>
          <MaskedTextField
            mask={maskCnpjInput}
            value={company.cnpj}
            placeholder="00.000.000/0001-00"
            onValueChange={(cnpj) => change({ cnpj })}
          />
        </Field>
        <Field label="Regime Tributário" required error={errors.regimeTributario}>
          <Select
            options={REGIMES_TRIBUTARIOS}
            value={company.regimeTributario}
            onValueChange={(regimeTributario) => change({ regimeTributario })}
          />
        </Field>
        <Field label="Telefone / WhatsApp" required error={errors.telefone}>
          <MaskedTextField
            mask={formatPhoneBr}
            value={company.telefone}
            inputMode="tel"
            placeholder="(11) 99999-0000"
            onValueChange={(telefone) => change({ telefone })}
          />
        </Field>
        <Field label="E-mail" required error={errors.email}>
          <TextField
            type="email"
            value={company.email}
            placeholder="contato@empresa.com.br"
            onChange={(event) => change({ email: event.target.value })}
            onBlur={() => onChange({ company: { ...company, email: company.email.trim().toLowerCase() } })}
          />
        </Field>
        <Field label="Faturamento Mensal" required error={errors.faturamentoMensal}>
          <MoneyField
            value={company.faturamentoMensal}
            onValueChange={(faturamentoMensal) => change({ faturamentoMensal })}
          />
        </Field>
        <Field label="CEP" required error={errors.cep}>
          <MaskedTextField
            mask={formatCep}
            value={company.cep}
            placeholder="00000-000"
            onValueChange={(cep) => change({ cep })}
          />
        </Field>
        <Field label="Rua" required error={errors.rua}>
          <TextField
            value={company.rua}
            placeholder="Rua Exemplo, 123"
            onChange={(event) => change({ rua: event.target.value })}
          />
        </Field>
        <Field label="Bairro" required error={errors.bairro}>
          <TextField
            value={company.bairro}
            placeholder="Centro"
            onChange={(event) => change({ bairro: event.target.value })}
          />
        </Field>
        <CompanyPlaceFields company={company} onChange={change} errors={errors} />
      </div>
    </OnboardingLayout>
  );
}
