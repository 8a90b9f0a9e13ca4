import { TicketPercent } from 'lucide-react';
import { refusalMessage } from '../../../data/api-error.ts';
import { keepDecimal } from '../../../data/numbers.ts';
import { FormModal } from '../../../shell/form/form-modal.tsx';
import { useForm } from '../../../shell/form/use-form.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { DateField } from '../../../shell/ui/fields/date-field.tsx';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../../shell/ui/fields/money-field.tsx';
import { Switch } from '../../../shell/ui/fields/switch.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import { ViewSwitch } from '../../../shell/ui/view-switch.tsx';
import { checkCoupon, couponFormOf } from './coupon-form.ts';
import type { DeliveryCoupon } from './delivery-coupon-record.ts';
import { createCoupon, deliveryCouponsQuery, updateCoupon } from './delivery-coupons.ts';

interface DeliveryCouponEditorProps {
  isOpen: boolean;
  /** Also after a save. The editor refreshes the list of coupons itself. */
  onClose: () => void;
  /** Null for a new one. */
  cupom: DeliveryCoupon | null;
}

export function DeliveryCouponEditor({ isOpen, cupom, onClose }: DeliveryCouponEditorProps) {
  return isOpen && <OpenEditor key={cupom?.id} cupom={cupom} onClose={onClose} />;
}

function OpenEditor({ cupom, onClose }: Omit<DeliveryCouponEditorProps, 'isOpen'>) {
  const form = useForm({ initial: couponFormOf(cupom), check: checkCoupon });
  const saving = useSave();

  function saveCoupon() {
    if (!form.validate()) return;
    void saving.run({
      write: (once) => (cupom ? updateCoupon(cupom.id, form.body) : createCoupon(once(form.body))),
      success: [cupom ? 'Cupom atualizado' : 'Cupom criado', 'As regras do cupom foram salvas com sucesso.'],
      failure: (error) =>
        toast.error('Erro ao salvar cupom', refusalMessage(error, 'Não foi possível salvar o cupom.')),
      refresh: [deliveryCouponsQuery().queryKey],
      onSaved: onClose,
    });
  }

  return (
    <FormModal
      isOpen
      size="md"
      headerIcon={<TicketPercent />}
      title={cupom ? 'Editar cupom' : 'Novo cupom'}
      subtitle="Configure o desconto disponível no checkout do delivery"
      saveText={cupom ? 'Salvar cupom' : 'Criar cupom'}
      loading={saving.isSaving}
      onSave={saveCoupon}
      onClose={onClose}
    >
      <div ref={form.ref} className="grid gap-x-5 gap-y-4 sm:grid-cols-2">
        <Field label="Nome">
          <TextField placeholder="Ex: Primeira compra" {...form.text('nome')} />
        </Field>
        <Field label="Código">
          <TextField
            placeholder="Ex: BEMVINDO10"
            autoCapitalize="characters"
            spellCheck={false}
            {...form.text('codigo', (typed) => typed.toUpperCase())}
          />
        </Field>
        <div>
          <p className="mb-1.5 font-medium">Tipo de desconto</p>
          <ViewSwitch label="Tipo de desconto" choices={discountTypes} {...form.field('tipo_desconto')} />
        </div>
        {form.values.tipo_desconto === 'valor_fixo' ? (
          <Field label="Desconto (R$)">
            <MoneyField {...form.field('valorCentavos')} />
          </Field>
        ) : (
          <Field label="Percentual (%)">
            <TextField inputMode="decimal" placeholder="10" {...form.text('percentual', keepDecimal)} />
          </Field>
        )}
        <Field label="Pedido mínimo (R$)">
          <MoneyField {...form.field('minimoCentavos')} />
        </Field>
        <Field label="Limite de uso">
          <TextField type="number" min={0} step={1} placeholder="Opcional" {...form.text('limite')} />
        </Field>
        <Field label="Início da validade">
          <DateField withTime {...form.field('inicio')} />
        </Field>
        <Field label="Fim da validade">
          <DateField withTime {...form.field('fim')} />
        </Field>
        <Switch
          checked={form.values.ativo}
          onCheckedChange={(ativo) => form.change({ ativo })}
          className="flex-row-reverse justify-between rounded-card bg-canvas px-4 py-2 sm:col-span-2"
        >
          <span>
            <span className="block font-medium">Cupom ativo</span>
            <span className="block text-ink-muted">Quando desativado, o cliente não consegue aplicar esse código.</span>
          </span>
        </Switch>
      </div>
    </FormModal>
  );
}

const discountTypes = [
  { value: 'valor_fixo', label: 'Valor fixo' },
  { value: 'percentual', label: 'Percentual' },
] as const;
