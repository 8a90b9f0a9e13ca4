import { CircleCheck, HandCoins, LoaderCircle, MessageCircle } from 'lucide-react';
import { useState } from 'react';
import { isUnanswered } from '../../../data/network-failure.ts';
import { queryClient } from '../../../data/query-client.ts';
import type { CustomerToPrint } from '../../../printing/receipts/sale-receipt-customer.ts';
import { useCaixaGuard } from '../../../sale/register/use-caixa-guard.tsx';
import { useActionFeedback } from '../../../shell/action-feedback.ts';
import { ActionFeedbackIcon } from '../../../shell/action-feedback-icon.tsx';
import { FormModal } from '../../../shell/form/form-modal.tsx';
import type { Once } from '../../../shell/form/retry-ids.ts';
import { SaveButton } from '../../../shell/form/save-button.tsx';
import { useSave } from '../../../shell/form/use-save.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { EmptyState } from '../../../shell/ui/empty-state.tsx';
import { ErrorState } from '../../../shell/ui/error-state.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import type { VendaPendente } from '../../conta-receber-record.ts';
import { contasReceberKey } from '../../contas-receber.ts';
import { refreshAfterSale } from '../../refresh-after-sale.ts';
import { useManySales } from '../../use-many-sales.ts';
import { CreditSaleDetails } from '../credit-sale-details.tsx';
import { WhatsappChargeDialog } from '../whatsapp/whatsapp-charge-dialog.tsx';
import { AmountStep } from './amount-step.tsx';
import { MethodStep } from './method-step.tsx';
import { type ConfirmedPayment, tellRefusedPayment } from './pay-allocation.ts';
import { type OwedSale, owedSale } from './pending-entries.ts';
import { printOwedSales } from './print-owed-sales.ts';
import { SalesStep } from './sales-step.tsx';
import { type Step, StepStrip } from './step-frame.tsx';
import { type DebtPayer, useDebtPayment } from './use-debt-payment.ts';

interface PendingSalesPaymentDialogProps<Paid> {
  isOpen: boolean;
  onClose: () => void;
  customer: Debtor | null | undefined;
  /** Stands in the heading in place of the customer's name. */
  subtitle?: string;
  sales: readonly VendaPendente[];
  isLoading?: boolean;
  /** Given when the sales could not be read. */
  onRetry?: () => void;
  /** Registers the payments; the dialog is busy and can't be left meanwhile. It throws when nothing came of them. */
  onConfirm: (payment: ConfirmedPayment, once: Once) => Promise<Paid>;
  /** Goes on from the dialog with what `onConfirm` answered. */
  onPaid: (paid: Paid) => void;
}

type Debtor = CustomerToPrint & DebtPayer;

/** Picks a customer's open sales or installments, the method and the amount, and hands the payments to its caller. */
export function PendingSalesPaymentDialog<Paid>({ isOpen, ...props }: PendingSalesPaymentDialogProps<Paid>) {
  return isOpen && <OpenDialog key={props.customer?.id} {...props} />;
}

function OpenDialog<Paid>({
  customer = null,
  subtitle = customer?.nome || 'Cliente',
  sales,
  isLoading = false,
  onRetry,
  onClose,
  onConfirm,
  onPaid,
}: Omit<PendingSalesPaymentDialogProps<Paid>, 'isOpen'>) {
  const [step, setStep] = useState<Step>(1);
  const [selected, setSelected] = useState<ReadonlySet<string>>(new Set());
  const [shownSaleId, showSale] = useState<string | null>(null);
  const [isCharging, setCharging] = useState(false);
  const saving = useSave();
  const { ensureCaixaAberto, checkingStatus, caixaGuardModal } = useCaixaGuard();
  const isBusy = saving.isSaving || checkingStatus;

  const details = useManySales(sales.map(({ id }) => id));
  const isListed = !isLoading && !onRetry && sales.length > 0;
  const owed = isListed ? sales.map((sale) => owedSale(sale, details.sales.get(sale.id))) : [];
  const picked = owed.flatMap(({ entries }) => entries).filter(({ key }) => selected.has(key));
  const payment = useDebtPayment(picked, customer);

  // A debt that has changed meanwhile is shown before it is paid.
  const [knownTotal, setKnownTotal] = useState(payment.totalCentavos);
  if (knownTotal !== payment.totalCentavos && !isLoading && !onRetry && !saving.isSaving) {
    setKnownTotal(payment.totalCentavos);
    payment.startOver();
    setStep(1);
  }

  const close = () => !isBusy && onClose();
  const canGoOn = picked.length > 0 && (step === 1 || Boolean(payment.method));

  function goOn() {
    if (step === 1) return setStep(2);
    payment.resetDueDate();
    setStep(3);
  }

  function confirm() {
    const { canConfirm, method, allocations, isCash, takesCash, typed } = payment;
    if (!canConfirm || !method) return;
    const recebidoCentavos = isCash ? typed.received : null;
    const confirmed = { entries: allocations(), metodo: method.codigo, recebidoCentavos };
    void (takesCash ? ensureCaixaAberto(() => pay(confirmed)) : pay(confirmed));
  }

  function pay(confirmed: ConfirmedPayment) {
    return saving.run({
      write: (once) => onConfirm(confirmed, once),
      failure: (error) =>
        isUnanswered(error)
          ? toast.error('Erro no abatimento', 'Confira as dívidas do cliente antes de tentar de novo.')
          : tellRefusedPayment(error),
      refresh() {
        refreshAfterSale();
        // The customer who has paid has left the list by the time it can be clicked again.
        return queryClient.invalidateQueries({ queryKey: contasReceberKey }, { cancelRefetch: false });
      },
      onSaved: onPaid,
    });
  }

  return (
    <FormModal
      isOpen
      onClose={close}
      size="lg"
      className="sm:h-168"
      title="Vendas Pendentes"
      subtitle={subtitle}
      headerIcon={<HandCoins />}
      headerActions={
        customer?.id &&
        isListed && (
          <Button
            className="max-sm:px-2.5"
            icon={<MessageCircle className="max-sm:hidden" />}
            disabled={isBusy}
            onClick={() => setCharging(true)}
          >
            <span>
              Cobrar<span className="max-sm:hidden"> no WhatsApp</span>
            </span>
          </Button>
        )
      }
      headerExtra={<StepStrip step={step} />}
      loading={isBusy}
      customFooter={
        <>
          {step === 1 && (
            <PrintButton
              owed={owed.filter(({ entries }) => entries.some(({ key }) => selected.has(key)))}
              customer={customer}
            />
          )}
          <Button disabled={isBusy} onClick={close}>
            Cancelar
          </Button>
          {step === 3 ? (
            <SaveButton loading={isBusy} disabled={!payment.canConfirm} onSave={confirm}>
              Confirmar
            </SaveButton>
          ) : (
            <Button variant="primary" disabled={!canGoOn} onClick={goOn}>
              Próximo
            </Button>
          )}
        </>
      }
    >
      {!isListed ? (
        <NoSales isLoading={isLoading} onRetry={onRetry} />
      ) : step === 1 ? (
        <SalesStep owed={owed} selected={selected} onSelect={setSelected} onShowSale={showSale} />
      ) : step === 2 ? (
        <MethodStep payment={payment} onBack={() => setStep(1)} />
      ) : (
        <AmountStep payment={payment} onBack={() => setStep(2)} />
      )}
      {shownSaleId && <CreditSaleDetails saleId={shownSaleId} customer={customer} onClose={() => showSale(null)} />}
      <WhatsappChargeDialog
        cliente={isCharging && customer?.id ? { id: String(customer.id), nome: customer.nome } : null}
        onClose={() => setCharging(false)}
      />
      {caixaGuardModal}
    </FormModal>
  );
}

function NoSales({ isLoading, onRetry }: { isLoading: boolean; onRetry?: () => void }) {
  if (isLoading) return <EmptyState icon={<LoaderCircle className="animate-spin" />} title="Carregando..." />;
  if (onRetry) return <ErrorState onRetry={onRetry} />;
  return <EmptyState icon={<CircleCheck />} title="Nenhuma venda pendente encontrada para este cliente." />;
}

function PrintButton({ owed, customer }: { owed: readonly OwedSale[]; customer: Debtor | null }) {
  const { state, isLoading, isSuccess, runWithFeedback } = useActionFeedback();
  return (
    <Button
      className="sm:mr-auto"
      icon={<ActionFeedbackIcon state={state} />}
      busy={isLoading && 'Imprimindo...'}
      disabled={owed.length === 0}
      // A quick printer has finished before the second click of a double one.
      onClick={() => state === 'idle' && runWithFeedback(() => printOwedSales(owed, customer))}
    >
      {isSuccess ? 'Impresso' : 'Imprimir selecionadas'}
    </Button>
  );
}
