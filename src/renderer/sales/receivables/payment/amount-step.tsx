import { dueDayFault } from '../../../data/due-day.ts';
import { formatCentavos } from '../../../data/money.ts';
import { ChangeBox, ChosenMethod } from '../../../sale/payment/payment-pieces.tsx';
import { PaymentMethodIcon } from '../../../shell/payment-method-icon.tsx';
import { classes } from '../../../shell/ui/classes.ts';
import { Fact, FactList } from '../../../shell/ui/fact-list.tsx';
import { DateField } from '../../../shell/ui/fields/date-field.tsx';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../../shell/ui/fields/money-field.tsx';
import { softTone } from '../../../shell/ui/tone.ts';
import { StepHeading } from './step-frame.tsx';
import type { DebtPayment } from './use-debt-payment.ts';

interface AmountStepProps {
  payment: DebtPayment;
  onBack: () => void;
}

export function AmountStep({ payment, onBack }: AmountStepProps) {
  return (
    <>
      <StepHeading onBack={onBack}>Confirmação</StepHeading>
      <div className="space-y-4">
        <ChosenMethod method={payment.method} code="" />
        {payment.isMixed ? <MixedAmounts payment={payment} /> : <SingleAmount payment={payment} />}
      </div>
    </>
  );
}

function MixedAmounts({ payment }: { payment: DebtPayment }) {
  const { mixedMethods, mixedCentavos, totalCentavos, typed, change } = payment;
  const matches = mixedCentavos === totalCentavos;
  return (
    <section className="space-y-3">
      <h4 className="font-semibold">Valores por Forma de Pagamento</h4>
      <div className="grid grid-cols-2 items-end gap-x-4 gap-y-3 md:grid-cols-3 [&_input]:scroll-mb-16">
        {mixedMethods.map(({ codigo, nome, icon_classe }) => (
          <Field
            key={codigo}
            label={
              <span className="flex items-center gap-1.5 [&>svg]:size-4 [&>svg]:shrink-0 [&>svg]:text-ink-muted">
                <PaymentMethodIcon iconClass={icon_classe} />
                {nome}
              </span>
            }
          >
            <MoneyField
              value={typed.mixed[codigo] ?? null}
              onValueChange={(centavos) => change({ mixed: { ...typed.mixed, [codigo]: centavos } })}
            />
          </Field>
        ))}
      </div>
      <div
        role="status"
        className={classes(
          'sticky -bottom-5 rounded-card px-4 py-2.5 laptop:py-1',
          softTone[matches ? 'success' : 'danger'],
        )}
      >
        <p className="flex items-baseline justify-between gap-3 font-medium">
          Total:{' '}
          <span className="money text-lg font-semibold">
            {formatCentavos(mixedCentavos)} / {formatCentavos(totalCentavos)}
          </span>
        </p>
        {!matches && <p className="text-xs">A soma dos valores deve ser igual ao valor total da venda</p>}
      </div>
    </section>
  );
}

function SingleAmount({ payment }: { payment: DebtPayment }) {
  const { isCash, typed, dueDate, change, changeAmount, standing, lacksCash, totalCentavos, entryCount } = payment;
  const amountCentavos = typed.amount ?? 0;
  const changeCentavos = Math.max(0, (typed.received ?? 0) - amountCentavos);
  const total = formatCentavos(totalCentavos);
  return (
    <>
      <div className="grid gap-x-5 gap-y-4 sm:grid-cols-2">
        <Field
          label="Valor de abatimento"
          error={standing === 'over' ? `O valor não pode ser maior que o total selecionado (${total}).` : null}
          hint={
            entryCount > 1 &&
            `Total selecionado: ${total}. Um valor menor é abatido automaticamente das parcelas com vencimento mais antigo primeiro.`
          }
        >
          <MoneyField size="lg" value={typed.amount} onValueChange={changeAmount} />
        </Field>
        {isCash && (
          <Field label="Valor Recebido" error={lacksCash ? 'Valor insuficiente' : null}>
            <MoneyField size="lg" value={typed.received} onValueChange={(received) => change({ received })} />
          </Field>
        )}
      </div>
      {standing === 'under' ? (
        <div className="grid items-start gap-x-5 gap-y-4 sm:grid-cols-2">
          <Field
            label="Nova Data de Vencimento"
            required
            error={dueDayFault(dueDate)}
            hint={entryCount > 1 && 'Aplicada à parcela que ficar com saldo pendente após o abatimento.'}
          >
            <DateField size="lg" value={dueDate} onValueChange={(chosen) => change({ dueDate: chosen })} />
          </Field>
          <FactList>
            {isCash && (
              <Fact label="Troco" highlight={changeCentavos > 0}>
                {formatCentavos(changeCentavos)}
              </Fact>
            )}
            <Fact label="Restante Pendente" className="text-warning-ink">
              {formatCentavos(totalCentavos - amountCentavos)}
            </Fact>
          </FactList>
        </div>
      ) : (
        isCash && changeCentavos > 0 && <ChangeBox centavos={changeCentavos} />
      )}
    </>
  );
}
