import type { FormFields } from '../../../shell/form/use-form.ts';
import { SwitchRow } from '../../../shell/ui/fields/switch-row.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { ViewSwitch } from '../../../shell/ui/view-switch.tsx';
import type { StaffFinanceForm } from './staff-finance-form.ts';
import { keepDecimal } from './typed-decimal.ts';

/** What a member bears of the fees that payments cost the shop. */
export function FeeShareFields({ form }: { form: FormFields<StaffFinanceForm> }) {
  const { repasse_taxa_pagamento, repasse_taxa_tipo } = form.values;
  const isPercent = repasse_taxa_tipo === 'percentual';
  return (
    <div className="space-y-2 rounded-card bg-surface px-4 py-3">
      <SwitchRow
        label="Repassar taxa de pagamento"
        hint="Desconta a taxa cobrada na venda da comissão do colaborador."
        {...form.field('repasse_taxa_pagamento')}
      />
      {repasse_taxa_pagamento && (
        <div className="flex flex-wrap items-center gap-x-3 gap-y-2">
          Descontar
          <ViewSwitch label="Tipo de repasse" choices={kinds} {...form.field('repasse_taxa_tipo')} />
          <span className="w-28">
            <TextField
              inputMode="decimal"
              aria-label="Valor do repasse"
              aria-invalid={Boolean(form.errors.repasse_taxa_valor)}
              title={form.errors.repasse_taxa_valor ?? undefined}
              action={<span className="pr-2 text-ink-muted">{isPercent ? '%' : 'R$'}</span>}
              {...form.text('repasse_taxa_valor', keepDecimal)}
            />
          </span>
          {isPercent ? 'da taxa cobrada' : 'por venda'}
        </div>
      )}
    </div>
  );
}

const kinds = [
  { value: 'percentual', label: '%' },
  { value: 'fixo', label: 'R$' },
] as const;
