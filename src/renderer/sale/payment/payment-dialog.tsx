import { Wallet } from 'lucide-react';
import { formatCentavos } from '../../data/money.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { Notice } from '../../shell/ui/notice.tsx';
import { ChangeQuestion } from './change-question.tsx';
import { MethodStep } from './method-step.tsx';
import { LineAmountStep, LineListStep, LineMethodStep } from './mixed-steps.tsx';
import type { PaymentDialogProps } from './payment-dialog-props.ts';
import { PaymentFooter } from './payment-footer.tsx';
import { TotalToPay } from './payment-pieces.tsx';
import { SingleStep } from './single-step.tsx';
import { useArrivalFocus } from './use-arrival-focus.ts';
import { type HandOver, useHandOver } from './use-hand-over.ts';
import { usePayment } from './use-payment.ts';
import { usePaymentKeys } from './use-payment-keys.ts';
import { type PaymentMethods, usePaymentMethods } from './use-payment-methods.ts';

/** Chooses and confirms the payment of a sale; the caller saves the sale and closes it. Keep it mounted while closed. */
export function PaymentDialog(props: PaymentDialogProps) {
  const methods = usePaymentMethods(props.isOpen);
  const handOver = useHandOver(props);
  return (
    <>
      {props.isOpen && <OpenPayment dialog={props} methods={methods} handOver={handOver} />}
      <ChangeQuestion handOver={handOver} />
      {handOver.guardDialogs}
    </>
  );
}

interface OpenPaymentProps {
  dialog: PaymentDialogProps;
  methods: PaymentMethods;
  handOver: HandOver;
}

function OpenPayment({ dialog, methods, handOver }: OpenPaymentProps) {
  const { title = 'Pagamento', showCustomerSelection = false, dividaIncluidaCentavos = 0 } = dialog;
  const payment = usePayment(dialog, methods, handOver);
  const keys = usePaymentKeys(payment, showCustomerSelection);
  useArrivalFocus(payment, !showCustomerSelection && !handOver.held && !handOver.isBusy);

  const { balanceCentavos, totalCentavos } = payment.single;
  const Step = steps[payment.place];
  const chosen = ['method', 'single'].includes(payment.place) ? payment.method : payment.mixed.method;
  return (
    <FormModal
      isOpen
      onClose={() => !payment.isBusy && dialog.onClose()}
      title={title}
      headerIcon={<Wallet />}
      headerActions={
        // A phone's keyboard, or the foot in a low window, covers the total below the cash received.
        <div className="md:not-short:hidden">
          <TotalToPay centavos={totalCentavos} />
        </div>
      }
      headerClassName="max-sm:[&>span]:hidden"
      size="lg"
      className={dialog.className}
      overlayClassName={dialog.overlayClassName}
      customFooter={<PaymentFooter key={payment.place} payment={payment} />}
    >
      <div ref={keys} className={classes('-mt-1 flex flex-col gap-5', payment.isBusy && 'pointer-events-none')}>
        <Progress isConfirming={payment.place !== 'method'} />
        <div className="-my-2 flex flex-col gap-2 empty:hidden">
          {dividaIncluidaCentavos > 0 && (
            <Notice tone="warning">
              Inclui {formatCentavos(dividaIncluidaCentavos)} de dívida pendente do cliente
            </Notice>
          )}
          {balanceCentavos > 0 && <Notice>Cliente tem {formatCentavos(balanceCentavos)} em crédito disponível</Notice>}
        </div>
        <div className="grid md:min-h-71.5">
          <Step payment={payment} />
        </div>
        {/* The arrows and digits also choose while the focus is elsewhere. */}
        <p aria-live="polite" className="sr-only">
          {chosen?.nome}
        </p>
      </div>
    </FormModal>
  );
}

const steps = {
  method: MethodStep,
  single: SingleStep,
  'choose-method': LineMethodStep,
  'enter-amount': LineAmountStep,
  list: LineListStep,
};

function Progress({ isConfirming }: { isConfirming: boolean }) {
  const current = isConfirming ? 1 : 0;
  return (
    <ol className="flex gap-2 sm:short:hidden">
      {['Forma', 'Confirmar'].map((label, index) => (
        <li key={label} aria-current={index === current ? 'step' : undefined} className="flex-1">
          <div className={classes('h-1 rounded-full transition-colors', index <= current ? 'bg-accent' : 'bg-line')} />
          <p className={classes('mt-1.5', index === current ? 'font-semibold' : 'text-ink-muted')}>{label}</p>
        </li>
      ))}
    </ol>
  );
}
