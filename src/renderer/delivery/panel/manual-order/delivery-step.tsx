import { Bike, Store } from 'lucide-react';
import type { ChangeEvent } from 'react';
import type { FormFields } from '../../../shell/form/use-form.ts';
import { DialogBody } from '../../../shell/ui/dialogs/dialog-body.tsx';
import { DateField } from '../../../shell/ui/fields/date-field.tsx';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { ChoiceCards } from './choice-cards.tsx';
import type { ManualOrderForm } from './manual-order-form.ts';

interface DeliveryStepProps {
  form: FormFields<ManualOrderForm>;
  canSchedule: boolean | undefined;
}

export function DeliveryStep({ form, canSchedule = false }: DeliveryStepProps) {
  return (
    <DialogBody>
      <h3 id="tipo-entrega" className="mb-3 text-base font-semibold">
        Como sera entregue?
      </h3>
      <ChoiceCards labelledBy="tipo-entrega" choices={deliveryTypes} {...form.field('tipoEntrega')} />
      {form.values.tipoEntrega === 'entrega' && <AddressFields form={form} />}
      {canSchedule && (
        <Field label="Agendar pedido (opcional)" className="mt-4 sm:max-w-72">
          <DateField withTime {...form.field('agendadoPara')} />
        </Field>
      )}
    </DialogBody>
  );
}

const deliveryTypes = [
  { value: 'entrega', label: 'Entrega', description: 'Enviar ao endereco do cliente', icon: <Bike /> },
  { value: 'retirar', label: 'Retirada', description: 'Cliente retira no local', icon: <Store /> },
] as const;

function AddressFields({ form }: Pick<DeliveryStepProps, 'form'>) {
  /** Another place is no longer the registered one. */
  const place = (
    name: 'endereco' | 'numero' | 'bairro' | 'cidade' | 'estado' | 'cep',
    rewrite?: (typed: string) => string,
  ) => {
    const field = form.text(name, rewrite);
    return {
      ...field,
      onChange(event: ChangeEvent<HTMLInputElement>) {
        field.onChange(event);
        form.change({ enderecoId: '' });
      },
    };
  };
  return (
    <div className="mt-4 grid grid-cols-6 gap-x-5 gap-y-4">
      <Field label="Endereco" required className="col-span-6 sm:col-span-4">
        <TextField {...place('endereco')} />
      </Field>
      <Field label="Numero" required className="col-span-3 sm:col-span-2">
        <TextField {...place('numero')} />
      </Field>
      <Field label="Bairro" className="col-span-3">
        <TextField {...place('bairro')} />
      </Field>
      <Field label="Complemento" className="col-span-3">
        <TextField {...form.text('complemento')} />
      </Field>
      <Field label="CEP" className="col-span-3 sm:col-span-2">
        <TextField inputMode="numeric" isTypedAnew={false} {...place('cep')} />
      </Field>
      <Field label="Cidade" className="col-span-4 sm:col-span-3">
        <TextField {...place('cidade')} />
      </Field>
      <Field label="UF" className="col-span-2 sm:col-span-1">
        <TextField maxLength={2} autoCapitalize="characters" {...place('estado', (typed) => typed.toUpperCase())} />
      </Field>
      <Field label="Ponto de referencia" className="col-span-6">
        <TextField {...form.text('pontoReferencia')} />
      </Field>
    </div>
  );
}
