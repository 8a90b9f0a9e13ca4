import { keepDecimal } from '../../../data/numbers.ts';
import type { FormFields } from '../../../shell/form/use-form.ts';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { SwitchRow } from '../../../shell/ui/fields/switch-row.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { Notice } from '../../../shell/ui/notice.tsx';
import { ViewSwitch } from '../../../shell/ui/view-switch.tsx';
import { FormSection } from '../form-section.tsx';
import { CommissionRangesEditor } from './commission-ranges-editor.tsx';
import { FeeShareFields } from './fee-share-fields.tsx';
import { mayPassFeesOn, type StaffFinanceForm } from './staff-finance-form.ts';

interface CommissionRulesSectionProps {
  colaboradorId: string;
  form: FormFields<StaffFinanceForm>;
  /** Commission waits to be paid. */
  isLocked: boolean;
}

export function CommissionRulesSection({ colaboradorId, form, isLocked }: CommissionRulesSectionProps) {
  const { modo_comissao } = form.values;
  return (
    <FormSection title="Regras de comissão">
      {isLocked && (
        <Notice tone="warning" className="font-normal">
          Existe comissão pendente para pagar deste colaborador. O campo de comissão foi bloqueado para evitar impacto
          nas vendas.
        </Notice>
      )}
      <div>
        <p className="mb-1.5 font-medium">Modo de comissão</p>
        <ViewSwitch
          label="Modo de comissão"
          choices={modes}
          disabled={isLocked}
          className="flex sm:inline-flex max-sm:*:flex-1 max-sm:*:px-1"
          {...form.field('modo_comissao')}
        />
      </div>
      {modo_comissao === 'fixo' && (
        <Field label="Comissão (%)" error={form.errors.comissao}>
          <TextField
            inputMode="decimal"
            placeholder="0.00"
            disabled={isLocked}
            className="max-w-60"
            {...form.text('comissao', keepDecimal)}
          />
        </Field>
      )}
      {modo_comissao === 'faixa' && <CommissionRangesEditor colaboradorId={colaboradorId} />}
      {modo_comissao === 'faturamento_total' && (
        <>
          <Field
            label="Percentual fixo sobre faturamento da empresa (%)"
            error={form.errors.comissao_faturamento_total_percentual}
            hint="Usado quando não há faixas cadastradas abaixo. Se cadastrar faixas, o percentual passa a variar conforme o faturamento total acumulado da empresa."
          >
            <TextField
              inputMode="decimal"
              placeholder="0.00"
              disabled={isLocked}
              className="max-w-60"
              {...form.text('comissao_faturamento_total_percentual', keepDecimal)}
            />
          </Field>
          <CommissionRangesEditor colaboradorId={colaboradorId} context="faturamento_total" />
        </>
      )}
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
      {mayPassFeesOn(form.values) && <FeeShareFields form={form} isLocked={isLocked} />}
    </FormSection>
  );
}

const modes = [
  { value: 'fixo', label: 'Fixo' },
  { value: 'faixa', label: 'Por faixa' },
  { value: 'faturamento_total', label: 'Faturamento total' },
] as const;
