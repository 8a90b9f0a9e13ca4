import { Field } from '../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import { Switch } from '../../shell/ui/fields/switch.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import type { CustomerFormData } from './customer-form.ts';

interface CustomerCreditTabProps {
  formData: CustomerFormData;
  isEditing: boolean;
  onChange: (changes: Partial<CustomerFormData>) => void;
}

export function CustomerCreditTab({ formData, isEditing, onChange }: CustomerCreditTabProps) {
  return (
    <div className="space-y-4">
      <h3 className="flex h-10 items-center text-base font-semibold">Crédito e Limites</h3>
      <div className="grid gap-x-5 gap-y-4 md:grid-cols-3">
        <Field label="Limite Devedor (R$)">
          <MoneyField
            placeholder="Ex: 1000.00"
            value={formData.limite_devedor}
            onValueChange={(limite_devedor) => onChange({ limite_devedor })}
          />
        </Field>
        <Field label="Saldo de Crédito (R$)">
          <MoneyField
            placeholder="Ex: 500.00"
            disabled={isEditing}
            value={formData.saldo_credito}
            onValueChange={(saldo_credito) => onChange({ saldo_credito })}
          />
        </Field>
        <Field label="Prazo de Vencimento (dias)">
          <TextField
            type="number"
            placeholder="Ex: 30"
            value={formData.prazo_vencimento}
            onChange={(event) => onChange({ prazo_vencimento: event.target.value })}
          />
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
          checked={formData.permitir_fiado_links_publicos}
          onCheckedChange={(permitir_fiado_links_publicos) => onChange({ permitir_fiado_links_publicos })}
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
