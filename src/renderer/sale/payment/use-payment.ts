import { useEffect, useEffectEvent, useState } from 'react';
import { flushSync } from 'react-dom';
import { formatCentavosText, parseCentavosText, toCentavos } from '../../data/money.ts';
import { needsCustomer, normalizePaymentCode } from '../../data/payment-codes.ts';
import type { AmountDue } from './amount-due.ts';
import { nothingSetByHand } from './installments.ts';
import { canAddLine, canFinishMixed, linesToAdd, mixedRecords } from './mixed-payment.ts';
import type { PaymentDialogProps } from './payment-dialog-props.ts';
import { canFinishSingle, type SinglePayment, singleRecords } from './single-payment.ts';
import { useDiscountEditor } from './use-discount-editor.ts';
import type { HandOver } from './use-hand-over.ts';
import { useInstallmentPlan } from './use-installment-plan.ts';
import { type MixedStep, useMixedEntry } from './use-mixed-entry.ts';
import type { PaymentMethods } from './use-payment-methods.ts';

export type Payment = ReturnType<typeof usePayment>;

/** The first step, then the second one for a single method or one of the mixed payment's three. */
export type PaymentPlace = 'method' | 'single' | MixedStep;

/** One opening of the payment dialog: where it stands and what can be done, for its buttons and its keys alike. */
export function usePayment(props: PaymentDialogProps, methods: PaymentMethods, handOver: HandOver) {
  const { paymentMethod, onPaymentMethodChange, autoSelectFirst = true, selectedCustomer: customer = null } = props;
  const { onShowCustomerSelection } = props;
  const code = normalizePaymentCode(paymentMethod);
  const method = methods.list.find(({ codigo }) => normalizePaymentCode(codigo) === code);
  const isMixed = code === 'pagamento_misto';
  const due: AmountDue = {
    totalCentavos: toCentavos(props.total),
    clienteId: customer?.id ?? null,
    balanceCentavos: Math.max(0, props.creditoClienteCentavos ?? 0),
  };

  const [isConfirming, setConfirming] = useState(false);
  const discount = useDiscountEditor(props);
  const mixed = useMixedEntry(isMixed, methods.list, due);
  const { plan, changePlan } = useInstallmentPlan(isMixed ? normalizePaymentCode(mixed.line.metodo) : code, customer);

  const standIn = autoSelectFirst && !method ? methods.list[0]?.codigo : undefined;
  const reportMethod = useEffectEvent(onPaymentMethodChange);
  useEffect(() => {
    if (standIn && standIn !== paymentMethod) reportMethod(standIn);
  }, [standIn, paymentMethod]);

  const place: PaymentPlace = !isConfirming ? 'method' : isMixed ? mixed.step : 'single';
  const typedReceived = parseCentavosText(props.receivedAmount);
  const single: SinglePayment = { ...due, metodo: paymentMethod, receivedCentavos: typedReceived ?? 0, plan };
  const lacksCustomer = !customer && needsCustomer(isMixed ? mixed.line.metodo : code);
  const canAdd = mixed.method !== undefined && canAddLine(mixed.payment, mixed.line, plan);

  /** Absent where the screen has no customers to choose from. */
  const pickCustomer = onShowCustomerSelection && (() => onShowCustomerSelection(true));
  const receive = (centavos: number | null) => props.onReceivedAmountChange(formatCentavosText(centavos));

  function finishSingle(payment: SinglePayment) {
    if (canFinishSingle(payment)) handOver.finishSingle(singleRecords(payment));
  }

  function finish() {
    if (!isMixed) finishSingle(single);
    else if (canFinishMixed(mixed.payment)) handOver.finishMixed(mixedRecords(mixed.payment));
  }

  function finishExact() {
    receive(due.totalCentavos);
    finishSingle({ ...single, receivedCentavos: due.totalCentavos });
  }

  function addLine() {
    if (lacksCustomer && mixed.line.centavos > 0) return pickCustomer?.();
    if (!canAdd) return;
    mixed.append(linesToAdd(mixed.line, plan));
    changePlan(nothingSetByHand);
  }

  function goBack() {
    if (place === 'method') props.onClose();
    else if (place === 'enter-amount') mixed.goTo('choose-method');
    else if (place === 'choose-method' && mixed.payment.lines.length > 0) mixed.goTo('list');
    else setConfirming(false);
  }

  /** Back to what this drawing shows. Step by step, since another method starts the lines and the plan anew. */
  function restore() {
    flushSync(() => onPaymentMethodChange(paymentMethod));
    flushSync(mixed.restore);
    flushSync(() => {
      changePlan(plan);
      discount.restore();
      props.onReceivedAmountChange(props.receivedAmount);
    });
  }

  return {
    place,
    methods,
    method,
    code,
    customer,
    lacksCustomer,
    typedReceived,
    single,
    mixed,
    plan,
    discount,
    isBusy: handOver.isBusy,
    canAdd,
    canFinish: isMixed ? canFinishMixed(mixed.payment) : canFinishSingle(single),
    chooseMethod: onPaymentMethodChange,
    confirmMethod: () => setConfirming(code !== ''),
    pickCustomer,
    receive,
    changePlan,
    addLine,
    finish,
    finishExact,
    goBack,
    restore,
  };
}
