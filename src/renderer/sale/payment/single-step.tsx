import { formatCentavos } from '../../data/money.ts';
import { needsCustomer } from '../../data/payment-codes.ts';
import { classes } from '../../shell/ui/classes.ts';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { INSUFFICIENT_BALANCE } from './amount-due.ts';
import { DiscountBlock } from './discount-editor.tsx';
import { QUICK_VALUES } from './focus-map.ts';
import { InstallmentCount, InstallmentEditor } from './installment-editor.tsx';
import { control } from './payment-controls.ts';
import { ChangeBox, ChosenCustomer, ChosenMethod, MissingCustomer, OptionButton } from './payment-pieces.tsx';
import { changeCentavos } from './single-payment.ts';
import type { Payment } from './use-payment.ts';

export function SingleStep({ payment }: { payment: Payment }) {
  return (
    <div className="grid grid-cols-1 gap-5 md:grid-cols-[minmax(0,1fr)_17rem]">
      {payment.code === 'dinheiro' ? <CashFields payment={payment} /> : <MethodFields payment={payment} />}
      <div className="flex flex-col gap-2 rounded-card bg-canvas p-5 md:sticky md:top-0 md:min-h-71.5 md:self-start">
        {payment.discount.isOffered && <DiscountBlock discount={payment.discount} />}
        <Summary payment={payment} />
      </div>
    </div>
  );
}

function CashFields({ payment: { typedReceived, receive, single } }: { payment: Payment }) {
  return (
    <div className="flex flex-col gap-3">
      <Field label="Valor recebido">
        <MoneyField {...control('received')} size="xl" value={typedReceived} onValueChange={receive} />
      </Field>
      <div className="mb-1 grid grid-cols-4 gap-2 text-base sm:short:order-last">
        {QUICK_VALUES.map((reais, index) => (
          <OptionButton
            key={reais}
            {...control(`quick-${index}`)}
            className="h-12"
            onClick={() => receive(reais * 100)}
          >
            R$ {reais}
          </OptionButton>
        ))}
        <OptionButton {...control('exact')} className="h-12" onClick={() => receive(single.totalCentavos)}>
          Exato
        </OptionButton>
      </div>
      <ChangeBox centavos={changeCentavos(single)} />
    </div>
  );
}

function MethodFields({ payment }: { payment: Payment }) {
  const { code, method, customer, single, plan, changePlan, pickCustomer } = payment;
  const installments = { plan, amountCentavos: single.totalCentavos, onChange: changePlan };
  return (
    <div className="flex flex-col gap-4">
      <ChosenMethod method={method} code={single.metodo} />
      {payment.lacksCustomer && (
        <MissingCustomer notice="Cliente obrigatório para esta forma de pagamento." onPick={pickCustomer} />
      )}
      {customer && needsCustomer(code) && <ChosenCustomer customer={customer} onChange={pickCustomer} />}
      {customer && code === 'prazo' && <InstallmentEditor {...installments} />}
      {code === 'cartao_credito' && <InstallmentCount {...installments} />}
      {lacksBalance(payment) && <Notice tone="danger">{INSUFFICIENT_BALANCE}</Notice>}
    </div>
  );
}

/** It makes room for the discount editor, so that the dialog keeps its height. */
function Summary({ payment }: { payment: Payment }) {
  const { code, discount, single } = payment;
  const isTight = discount.isOpen;
  const row = isTight ? 'flex items-baseline justify-between gap-2' : undefined;
  const [label, centavos] =
    code === 'pre_pago'
      ? ['Saldo do cliente', single.balanceCentavos]
      : ['Recebido', code === 'dinheiro' ? single.receivedCentavos : single.totalCentavos];

  return (
    <dl
      className={classes(
        'mt-auto flex flex-col border-line not-first:border-t [&_dt]:text-ink-muted',
        isTight ? 'pt-2' : discount.centavos > 0 ? 'gap-2 pt-3' : 'gap-3 not-first:pt-4',
      )}
    >
      {discount.centavos > 0 && (
        <div className="flex items-baseline justify-between gap-2">
          <dt>Desconto</dt>
          <dd className="money font-medium">- {formatCentavos(discount.centavos)}</dd>
        </div>
      )}
      <div className={row}>
        <dt>Total</dt>
        <dd className={classes('money font-semibold', isTight ? 'text-xl' : 'text-3xl')}>
          {formatCentavos(single.totalCentavos)}
        </dd>
      </div>
      <div className={row}>
        <dt>{label}</dt>
        <dd className={classes('money font-medium', !isTight && 'text-xl', lacksBalance(payment) && 'text-danger-ink')}>
          {formatCentavos(centavos)}
        </dd>
      </div>
    </dl>
  );
}

function lacksBalance({ code, single }: Payment): boolean {
  return code === 'pre_pago' && single.balanceCentavos < single.totalCentavos;
}
