import type { ComponentProps } from 'react';
import type { FormFields } from '../../../shell/form/use-form.ts';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { SwitchRow } from '../../../shell/ui/fields/switch-row.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { ViewSwitch } from '../../../shell/ui/view-switch.tsx';
import { FormSection } from '../form-section.tsx';
import { CommissionRangesEditor } from './commission-ranges-editor.tsx';
import { FeeShareFields } from './fee-share-fields.tsx';
import { mayPassFeesOn, type StaffFinanceForm } from './staff-finance-form.ts';
import { keepDecimal } from './typed-decimal.ts';

interface CommissionRulesSectionProps {
  colaboradorId: string;
  form: FormFields<StaffFinanceForm>;
}

export function CommissionRulesSection({ colaboradorId, form }: CommissionRulesSectionProps) {
  const { modo_comissao } = form.values;
  const isFixed = modo_comissao === 'fixo';
  return (
    <FormSection title="Regras de comissão">
      <p className="-mt-3 text-ink-muted">Cada venda segue as regras do dia em que foi feita.</p>
      <div>
        <p className="mb-1.5 font-medium">Modo de comissão</p>
        <ViewSwitch
          label="Modo de comissão"
          choices={modes}
          className="flex sm:inline-flex max-sm:*:flex-1 max-sm:*:px-1"
          {...form.field('modo_comissao')}
        />
      </div>
      {modo_comissao === 'faixa' && <CommissionRangesEditor colaboradorId={colaboradorId} />}
      {modo_comissao === 'faturamento_total' && (
        <>
          <PercentField
            form={form}
            name="comissao_faturamento_total_percentual"
            label="Percentual fixo sobre faturamento da empresa (%)"
            hint="Usado quando não há faixas cadastradas abaixo. Se cadastrar faixas, o percentual passa a variar conforme o faturamento total acumulado da empresa."
          />
          <CommissionRangesEditor colaboradorId={colaboradorId} context="faturamento_total" />
        </>
      )}
      <PercentField
        form={form}
        name="comissao"
        label={isFixed ? 'Comissão (%)' : 'Comissão extra em orçamentos (%)'}
        hint={!isFixed && 'Para orçamentos em que é colaborador adicional. 0 para nenhuma.'}
      />
      {modo_comissao !== 'faturamento_total' && (
        <div className="grid gap-x-8 gap-y-2 lg:grid-cols-2">
          <SwitchRow
            label="Pagar comissão de serviços"
            hint="Inclui serviços no cálculo de comissão."
            {...form.field('comissiona_servicos')}
          />
          <SwitchRow
            label="Pagar comissão de produtos"
            hint="Inclui produtos no cálculo de comissão."
            {...form.field('comissiona_produtos')}
          />
        </div>
      )}
      {mayPassFeesOn(form.values) && <FeeShareFields form={form} />}
    </FormSection>
  );
}

interface PercentFieldProps extends Pick<ComponentProps<typeof Field>, 'label' | 'hint'> {
  form: FormFields<StaffFinanceForm>;
  name: 'comissao' | 'comissao_faturamento_total_percentual';
}

function PercentField({ form, name, ...field }: PercentFieldProps) {
  return (
    <Field error={form.errors[name]} {...field}>
      <TextField inputMode="decimal" placeholder="0.00" className="max-w-60" {...form.text(name, keepDecimal)} />
    </Field>
  );
}

const modes = [
  { value: 'fixo', label: 'Fixo' },
  { value: 'faixa', label: 'Por faixa' },
  { value: 'faturamento_total', label: 'Faturamento total' },
] as const;
