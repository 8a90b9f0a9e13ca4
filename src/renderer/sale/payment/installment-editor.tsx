import type { ReactNode } from 'react';
import { dueDayFault } from '../../data/due-day.ts';
import { formatCentavos, formatCentavosText, roundCentavos } from '../../data/money.ts';
import { bringIntoView } from '../../shell/ui/bring-into-view.ts';
import { classes } from '../../shell/ui/classes.ts';
import { DateField } from '../../shell/ui/fields/date-field.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MoneyTextField } from '../../shell/ui/fields/money-text-field.tsx';
import { INSTALLMENT_COUNTS, type InstallmentPlan, installmentsOf, installmentsTotalCentavos } from './installments.ts';
import { control } from './payment-controls.ts';
import { OptionButton } from './payment-pieces.tsx';

interface InstallmentsProps {
  plan: InstallmentPlan;
  amountCentavos: number;
  onChange: (changes: Partial<InstallmentPlan>) => void;
}

/** Of a credit sale. */
export function InstallmentEditor(props: InstallmentsProps) {
  const { plan, onChange } = props;
  return (
    <div className="flex flex-col gap-3">
      <InstallmentCount {...props} />
      <Field
        label={plan.inInstallments ? 'Vencimento da 1ª parcela' : 'Data de vencimento'}
        error={dueDayFault(plan.dueDate)}
      >
        <DateField {...control('due-date')} value={plan.dueDate} onValueChange={(dueDate) => onChange({ dueDate })} />
      </Field>
      {plan.inInstallments && (
        <div>
          <LaterDates {...props} />
          <Values {...props} />
        </div>
      )}
    </div>
  );
}

/** All that a card is asked. */
export function InstallmentCount({ plan, amountCentavos, onChange }: InstallmentsProps) {
  const answer = (inInstallments: boolean) => ({
    className: 'w-20',
    'aria-pressed': plan.inInstallments === inInstallments,
    onClick: () => onChange({ inInstallments }),
  });
  return (
    <>
      <div className="flex items-center gap-2">
        <p className="flex-1 font-medium">Parcelar?</p>
        <OptionButton {...control('no')} {...answer(false)}>
          Não
        </OptionButton>
        <OptionButton {...control('yes')} {...answer(true)}>
          Sim
        </OptionButton>
      </div>
      {plan.inInstallments && (
        <div className="grid grid-cols-4 items-baseline gap-1.5 sm:grid-cols-8">
          <div className="col-span-full flex justify-between">
            <p className="font-medium">Quantas vezes?</p>
            <p className="money font-semibold">
              {plan.count}x de {formatCentavos(roundCentavos(amountCentavos / plan.count))}
            </p>
          </div>
          {INSTALLMENT_COUNTS.map((count, index) => (
            <OptionButton
              key={count}
              {...control(`count-${index}`)}
              aria-pressed={count === plan.count}
              onClick={() => onChange({ count })}
            >
              {count}x
            </OptionButton>
          ))}
        </div>
      )}
    </>
  );
}

function LaterDates({ plan, amountCentavos, onChange }: InstallmentsProps) {
  const { showDates, typedDates } = plan;
  return (
    <Fold
      subject="vencimento das demais parcelas"
      isOpen={showDates}
      onToggle={() => onChange({ showDates: !showDates })}
    >
      {numbered(plan, amountCentavos)
        .slice(1)
        .map(({ index, prazo_pagamento }) => (
          <Row key={index} index={index}>
            <DateField
              aria-label={`Vencimento da ${index + 1}ª parcela`}
              value={typedDates[index] ?? prazo_pagamento}
              aria-invalid={typedDates[index] === '' || dueDayFault(prazo_pagamento) !== null}
              onValueChange={(day) => onChange({ typedDates: { ...typedDates, [index]: day } })}
            />
          </Row>
        ))}
    </Fold>
  );
}

function Values({ plan, amountCentavos, onChange }: InstallmentsProps) {
  const { showValues, typedValues } = plan;
  const unallocated = amountCentavos - installmentsTotalCentavos(amountCentavos, plan.count, typedValues);
  return (
    <>
      <Fold subject="valor de cada parcela" isOpen={showValues} onToggle={() => onChange({ showValues: !showValues })}>
        {numbered(plan, amountCentavos).map(({ index, valor_centavos }) => (
          <Row key={index} index={index}>
            <MoneyTextField
              aria-label={`Valor da ${index + 1}ª parcela`}
              className="scroll-mb-12"
              placeholder={formatCentavosText(valor_centavos)}
              value={typedValues[index] ?? formatCentavosText(valor_centavos)}
              onValueChange={(typed) => onChange({ typedValues: { ...typedValues, [index]: typed } })}
            />
          </Row>
        ))}
      </Fold>
      {(showValues || unallocated !== 0) && (
        <p role="status" className={classes('font-medium', unallocated === 0 ? 'text-success-ink' : 'text-danger-ink')}>
          {unallocated === 0 ? 'Soma bate certinho ✓' : `Falta alocar: ${formatCentavos(unallocated)}`}
        </p>
      )}
    </>
  );
}

interface FoldProps {
  subject: string;
  isOpen: boolean;
  onToggle: () => void;
  children: ReactNode;
}

function Fold({ subject, isOpen, onToggle, children }: FoldProps) {
  return (
    <div>
      <button
        type="button"
        aria-expanded={isOpen}
        onClick={onToggle}
        className="h-10 rounded-control font-medium text-accent hover:underline"
      >
        {isOpen ? 'Ocultar' : 'Definir'} {subject}
      </button>
      {isOpen && (
        <div ref={bringIntoView} className="mb-2 grid scroll-mb-2 gap-x-4 gap-y-2 sm:grid-cols-2">
          {children}
        </div>
      )}
    </div>
  );
}

function Row({ index, children }: { index: number; children: ReactNode }) {
  return (
    <div className="flex min-w-0 items-center gap-1">
      <span className="money w-7 shrink-0 text-ink-muted">{index + 1}ª</span>
      {children}
    </div>
  );
}

function numbered(plan: InstallmentPlan, amountCentavos: number) {
  return installmentsOf(plan, amountCentavos).map((installment, index) => ({ ...installment, index }));
}
