import { keepDecimal } from '../../../data/numbers.ts';
import type { FormFields } from '../../../shell/form/use-form.ts';
import { classes } from '../../../shell/ui/classes.ts';
import { MoneyTextField } from '../../../shell/ui/fields/money-text-field.tsx';
import { SwitchRow } from '../../../shell/ui/fields/switch-row.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { ViewSwitch } from '../../../shell/ui/view-switch.tsx';
import type { StaffFinanceForm } from './staff-finance-form.ts';

interface FeeShareFieldsProps {
  form: FormFields<StaffFinanceForm>;
  isLocked: boolean;
}

/** What a member bears of the fees that payments cost the shop. */
export function FeeShareFields({ form, isLocked }: FeeShareFieldsProps) {
  const { repasse_taxa_pagamento, repasse_taxa_tipo } = form.values;
  const isPercent = repasse_taxa_tipo === 'percentual';
  return (
    <div className={classes('space-y-2 rounded-card px-4 py-3', isLocked ? 'bg-sunken' : 'bg-surface')}>
      {isLocked && (
        <p className="text-warning-ink">
          Existe comissão pendente. O repasse de taxa foi bloqueado para evitar impacto nas comissões a pagar.
        </p>
      )}
      <SwitchRow
        label="Repassar taxa de pagamento"
        hint="Desconta a taxa cobrada na venda da comissão do colaborador."
        disabled={isLocked}
        {...form.field('repasse_taxa_pagamento')}
      />
      {repasse_taxa_pagamento && (
        <div className="flex flex-wrap items-center gap-x-3 gap-y-2">
          Descontar
          <ViewSwitch
            label="Tipo de repasse"
            choices={kinds}
            disabled={isLocked}
            {...form.field('repasse_taxa_tipo')}
          />
          <span className="w-28">
            {isPercent ? (
              <TextField
                inputMode="decimal"
                aria-label="Valor do repasse"
                aria-invalid={Boolean(form.errors.repasse_taxa_valor)}
                title={form.errors.repasse_taxa_valor ?? undefined}
                disabled={isLocked}
                action={<span className="pr-2 text-ink-muted">%</span>}
                {...form.text('repasse_taxa_valor', keepDecimal)}
              />
            ) : (
              <MoneyTextField aria-label="Valor do repasse" disabled={isLocked} {...form.field('repasse_taxa_valor')} />
            )}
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
