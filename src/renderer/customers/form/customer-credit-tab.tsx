import type { FormFields } from '../../shell/form/use-form.ts';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import { Switch } from '../../shell/ui/fields/switch.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import type { CustomerFormData } from './customer-form.ts';

interface CustomerCreditTabProps {
  form: FormFields<CustomerFormData>;
  isEditing: boolean;
}

export function CustomerCreditTab({ form, isEditing }: CustomerCreditTabProps) {
  return (
    <div className="space-y-4">
      <h3 className="flex h-10 items-center text-base font-semibold">Crédito e Limites</h3>
      <div className="grid gap-x-5 gap-y-4 md:grid-cols-3">
        <Field label="Limite Devedor (R$)" hint="Vazio ou 0: sem limite.">
          <MoneyField placeholder="Ex: 1000.00" {...form.field('limite_devedor')} />
        </Field>
        <Field
          label="Saldo de Crédito (R$)"
          hint={!isEditing && 'Só o saldo de antes do sistema. Dinheiro recebido agora entra em "Carregar Crédito".'}
        >
          <MoneyField placeholder="Ex: 500.00" disabled={isEditing} {...form.field('saldo_credito')} />
        </Field>
        <Field label="Prazo de Vencimento (dias)">
          <TextField type="number" placeholder="Ex: 30" {...form.text('prazo_vencimento')} />
        </Field>
      </div>
      {isEditing && (
        <Notice>
          Saldo de crédito não editável aqui — use "Carregar Crédito" ou "Retirar Crédito" na lista de clientes para
          manter o histórico correto.
        </Notice>
      )}
      <div className="rounded-card bg-canvas px-4 py-2">
        <Switch
          checked={form.values.permitir_fiado_links_publicos}
          onCheckedChange={(permitir_fiado_links_publicos) => form.change({ permitir_fiado_links_publicos })}
        >
          <span>
            <span className="block font-medium">Permitir fiado em links públicos</span>
            <span className="block text-xs text-ink-muted">
              Libera a opção de fiado no delivery público para este cliente.
            </span>
          </span>
        </Switch>
      </div>
    </div>
  );
}
