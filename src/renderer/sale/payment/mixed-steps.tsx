import { Plus, Trash } from 'lucide-react';
import type { FormaPagamento } from '../../data/company/formas-pagamento-record.ts';
import { formatDateBR } from '../../data/dates.ts';
import { formatCentavos } from '../../data/money.ts';
import { isCash, isOnCredit } from '../../data/payment-codes.ts';
import { PaymentMethodIcon } from '../../shell/payment-method-icon.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { DiscountStrip } from './discount-editor.tsx';
import { InstallmentEditor } from './installment-editor.tsx';
import { MethodGrid } from './method-grid.tsx';
import { lineRefusal, mixedObstacle, type SettledLine, settleLines } from './mixed-payment.ts';
import { control } from './payment-controls.ts';
import { ChangeBox, ChosenMethod, MissingCustomer } from './payment-pieces.tsx';
import type { Payment } from './use-payment.ts';

export function LineMethodStep({ payment: { mixed, discount } }: { payment: Payment }) {
  const { lines, totalCentavos } = mixed.payment;
  return (
    <div className="flex flex-col gap-4">
      <DiscountStrip discount={discount} totalCentavos={totalCentavos} />
      <h3 className="-mb-2 text-base font-semibold">
        {lines.length === 0 ? 'Primeira forma de pagamento' : 'Adicionar outra forma'}
      </h3>
      <MethodGrid methods={mixed.methods} chosen={mixed.method} onChoose={mixed.takeMethod} />
    </div>
  );
}

export function LineAmountStep({ payment }: { payment: Payment }) {
  const { mixed, plan, changePlan } = payment;
  const { line } = mixed;
  const { remainingCentavos } = mixed.sums;
  const isCreditSale = isOnCredit(line.metodo);
  return (
    <div className="flex min-w-0 flex-col gap-4">
      <div className="flex flex-wrap items-center justify-between gap-4">
        <ChosenMethod method={mixed.method} code={line.metodo} />
        {remainingCentavos > 0 && (
          <p className="text-ink-muted">
            Restante a pagar:{' '}
            <span className="money text-xl font-semibold text-ink">{formatCentavos(remainingCentavos)}</span>
          </p>
        )}
      </div>
      <Field label={isCash(line.metodo) ? 'Valor recebido' : 'Valor'} error={lineRefusal(mixed.payment, line)}>
        <MoneyField
          {...control('line-amount')}
          size="xl"
          value={mixed.typedCentavos}
          onValueChange={mixed.typeAmount}
        />
      </Field>
      {isCash(line.metodo) && line.centavos > 0 && (
        <ChangeBox centavos={Math.max(0, line.centavos - remainingCentavos)} />
      )}
      {isCreditSale && payment.lacksCustomer && (
        <MissingCustomer notice="Cliente obrigatório para venda a prazo." onPick={payment.pickCustomer} />
      )}
      {isCreditSale && <InstallmentEditor plan={plan} amountCentavos={line.centavos} onChange={changePlan} />}
    </div>
  );
}

export function LineListStep({ payment: { mixed, discount } }: { payment: Payment }) {
  const { paidCentavos, changeCentavos, remainingCentavos } = mixed.sums;
  const isPaid = remainingCentavos === 0;
  const obstacle = mixedObstacle(mixed.payment);
  return (
    <div className="flex min-w-0 flex-col gap-4">
      <DiscountStrip discount={discount} totalCentavos={mixed.payment.totalCentavos} />
      {obstacle && <Notice tone="danger">{obstacle}</Notice>}
      <div className="grid flex-1 grid-cols-1 gap-5 md:grid-cols-[minmax(0,1fr)_17rem]">
        <div className="flex flex-col gap-2">
          <ul className="divide-y divide-line">
            {settleLines(mixed.payment).map((line, index) => (
              <LineRow
                key={index}
                line={line}
                method={mixed.methods.find(({ codigo }) => codigo === line.metodo)}
                onRemove={() => mixed.remove(index)}
              />
            ))}
          </ul>
          {!isPaid && (
            <Button {...control('add-method')} size="lg" icon={<Plus />} onClick={() => mixed.goTo('choose-method')}>
              Adicionar outra forma
            </Button>
          )}
        </div>
        <dl className="flex flex-col gap-2 rounded-card bg-canvas px-5 py-4">
          <Sum
            label="Total pago:"
            centavos={paidCentavos}
            className={isPaid ? 'text-success-ink' : 'text-warning-ink'}
          />
          {changeCentavos > 0 && <Sum label="Troco:" centavos={changeCentavos} className="text-3xl text-success-ink" />}
          <Sum
            label="Restante:"
            centavos={remainingCentavos}
            className={isPaid ? 'text-success-ink' : 'text-danger-ink'}
          />
        </dl>
      </div>
    </div>
  );
}

interface LineRowProps {
  line: SettledLine;
  method: FormaPagamento | undefined;
  onRemove: () => void;
}

function LineRow({ line, method, onRemove }: LineRowProps) {
  const name = method?.nome ?? line.metodo;
  return (
    <li className="flex min-h-14 items-center gap-3 [&>svg]:shrink-0 [&>svg]:text-ink-muted">
      <PaymentMethodIcon iconClass={method?.icon_classe} />
      <div className="min-w-0 flex-1">
        <p className="truncate text-base font-medium" title={name}>
          {name}
        </p>
        <p className="text-xs text-ink-muted">
          {isCash(line.metodo) &&
            `Recebido: ${formatCentavos(line.centavos)} · Troco: ${formatCentavos(line.changeCentavos)}`}
          {line.prazo_pagamento && `Venc: ${formatDateBR(line.prazo_pagamento)}`}
        </p>
      </div>
      <span className="money text-base font-semibold">{formatCentavos(line.amountCentavos)}</span>
      <IconButton label={`Remover ${name}`} variant="row" onClick={onRemove}>
        <Trash />
      </IconButton>
    </li>
  );
}

function Sum({ label, centavos, className }: { label: string; centavos: number; className: string }) {
  return (
    <div>
      <dt className="text-ink-muted">{label}</dt>
      <dd className={classes('money text-xl font-semibold', className)}>{formatCentavos(centavos)}</dd>
    </div>
  );
}
