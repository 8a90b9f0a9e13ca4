import { formatCentavos } from '../../../data/money.ts';
import type { FormFields } from '../../../shell/form/use-form.ts';
import { PaymentMethodIcon } from '../../../shell/payment-method-icon.tsx';
import { DialogBody } from '../../../shell/ui/dialogs/dialog-body.tsx';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { MoneyTextField } from '../../../shell/ui/fields/money-text-field.tsx';
import { TextArea } from '../../../shell/ui/fields/text-area.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import type { PublicDeliveryStore } from '../../storefront/api/public-store-record.ts';
import { chosenPayment } from '../../storefront/payment/chosen-payment.ts';
import { ChoiceCards } from './choice-cards.tsx';
import { type ManualOrderForm, manualOrderTotals } from './manual-order-form.ts';
import { lineTotalCentavos } from './manual-order-lines.ts';

interface PaymentStepProps {
  form: FormFields<ManualOrderForm>;
  store: PublicDeliveryStore | undefined;
}

export function PaymentStep({ form, store }: PaymentStepProps) {
  const choices = offeredMethods(store).map(({ id, nome, icon_classe }) => ({
    value: id,
    label: nome,
    icon: <PaymentMethodIcon iconClass={icon_classe} />,
  }));
  return (
    <DialogBody className="grid content-start gap-5 lg:grid-cols-[1fr_20rem]">
      <div className="min-w-0">
        <h3 id="forma-pagamento" className="text-base font-semibold">
          Pagamento
        </h3>
        <p className="mb-3 text-ink-muted">Escolha como o cliente vai pagar.</p>
        <ChoiceCards labelledBy="forma-pagamento" choices={choices} {...form.field('formaPagamentoId')} />
        <div className="mt-4 grid gap-x-5 gap-y-4 sm:grid-cols-2">
          <Field label="Troco para">
            <MoneyTextField {...form.field('trocoPara')} />
          </Field>
          <Field label="Cupom">
            <TextField
              autoCapitalize="characters"
              spellCheck={false}
              {...form.text('cupom', (typed) => typed.toUpperCase())}
            />
          </Field>
          <Field label="Observacao do pedido" className="sm:col-span-2">
            <TextArea {...form.text('observacao')} />
          </Field>
        </div>
      </div>
      <OrderSummary values={form.values} store={store} />
    </DialogBody>
  );
}

/** Those that the storefront offers too, but for what is paid there: only the customer can do that, as they order. */
function offeredMethods(store: PublicDeliveryStore | undefined) {
  const offered = [...(store?.formas_pagamento_app ?? []), ...(store?.formas_pagamento_entrega ?? [])];
  const methods = store?.formas_pagamento ?? [];
  return methods.filter(({ id }) => offered.some((method) => method.id === id) && !chosenPayment(id, methods).isOnline);
}

function OrderSummary({ values, store }: { values: ManualOrderForm; store: PublicDeliveryStore | undefined }) {
  const { linhas, nome, telefone, tipoEntrega, endereco, numero } = values;
  const totals = manualOrderTotals(values, store);
  return (
    <section aria-label="Resumo do pedido" className="self-start rounded-card bg-canvas p-4">
      <h3 className="mb-2 text-base font-semibold">Resumo do pedido</h3>
      <ul className="space-y-1">
        {linhas.map((line) => (
          <li key={line.id} className="flex justify-between gap-3">
            <span className="min-w-0 wrap-anywhere">
              {line.quantidade}x {line.produto.nome}
            </span>
            <span className="money">{formatCentavos(lineTotalCentavos(line))}</span>
          </li>
        ))}
      </ul>
      <dl className="mt-3 space-y-1 border-t border-line pt-3">
        <Amount name="Subtotal" centavos={totals.subtotal_centavos} />
        <Amount name="Taxa de entrega" centavos={totals.taxa_entrega_centavos} />
        <div className="flex items-baseline justify-between gap-3 text-base font-semibold">
          <dt>Total</dt>
          <dd className="money text-xl">{formatCentavos(totals.total_centavos)}</dd>
        </div>
      </dl>
      <div className="mt-3 rounded-control bg-surface px-3 py-2 wrap-anywhere">
        <p className="font-medium">{nome}</p>
        <p className="text-ink-muted">{telefone}</p>
        <p className="text-ink-muted">{tipoEntrega === 'retirar' ? 'Retirada no local' : `${endereco}, ${numero}`}</p>
      </div>
    </section>
  );
}

function Amount({ name, centavos }: { name: string; centavos: number }) {
  return (
    <div className="flex justify-between gap-3 text-ink-muted">
      <dt>{name}</dt>
      <dd className="money">{formatCentavos(centavos)}</dd>
    </div>
  );
}
