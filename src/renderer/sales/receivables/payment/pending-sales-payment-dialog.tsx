import { CircleCheck, HandCoins, LoaderCircle, MessageCircle } from 'lucide-react';
import { useState } from 'react';
import type { CustomerToPrint } from '../../../printing/receipts/sale-receipt-customer.ts';
import { useActionFeedback } from '../../../shell/action-feedback.ts';
import { ActionFeedbackIcon } from '../../../shell/action-feedback-icon.tsx';
import { FormModal } from '../../../shell/form/form-modal.tsx';
import { SaveButton } from '../../../shell/form/save-button.tsx';
import { useSave } from '../../../shell/form/use-save.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { EmptyState } from '../../../shell/ui/empty-state.tsx';
import { ErrorState } from '../../../shell/ui/error-state.tsx';
import type { VendaPendente } from '../../conta-receber-record.ts';
import { useManySales } from '../../use-many-sales.ts';
import { CreditSaleDetails } from '../credit-sale-details.tsx';
import { WhatsappChargeDialog } from '../whatsapp/whatsapp-charge-dialog.tsx';
import type { PendingPaymentAllocation } from './allocation.ts';
import { AmountStep } from './amount-step.tsx';
import { MethodStep } from './method-step.tsx';
import { type OwedSale, owedSale } from './pending-entries.ts';
import { printOwedSales } from './print-owed-sales.ts';
import { SalesStep } from './sales-step.tsx';
import { type Step, StepStrip } from './step-frame.tsx';
import { useDebtPayment } from './use-debt-payment.ts';

interface PendingSalesPaymentDialogProps {
  isOpen: boolean;
  onClose: () => void;
  customer: Debtor | null | undefined;
  sales: readonly VendaPendente[];
  isLoading?: boolean;
  /** Given when the sales could not be read. */
  onRetry?: () => void;
  /** Registers the payments and closes the dialog, which is busy and can't be left until the promise settles. */
  onConfirm: (entries: PendingPaymentAllocation[], metodo: string) => Promise<unknown>;
}

interface Debtor extends CustomerToPrint {
  id?: string | null;
  /** Days to a new due date. */
  prazo_vencimento?: number | null;
}

/** Picks a customer's open sales or installments, the method and the amount, and hands the payments to its caller. */
export function PendingSalesPaymentDialog({ isOpen, ...props }: PendingSalesPaymentDialogProps) {
  return isOpen && <OpenDialog key={props.customer?.id} {...props} />;
}

function OpenDialog({
  customer = null,
  sales,
  isLoading = false,
  onRetry,
  onClose,
  onConfirm,
}: Omit<PendingSalesPaymentDialogProps, 'isOpen'>) {
  const [step, setStep] = useState<Step>(1);
  const [selected, setSelected] = useState<ReadonlySet<string>>(new Set());
  const [shownSaleId, showSale] = useState<string | null>(null);
  const [isCharging, setCharging] = useState(false);
  const saving = useSave();

  const details = useManySales(sales.map(({ id }) => id));
  const isListed = !isLoading && !onRetry && sales.length > 0;
  const owed = isListed ? sales.map((sale) => owedSale(sale, details.sales.get(sale.id))) : [];
  const picked = owed.flatMap(({ entries }) => entries).filter(({ key }) => selected.has(key));
  const payment = useDebtPayment(picked, customer?.prazo_vencimento);

  // A payment whose answer was lost shows as a lower debt. Staying on "Confirmar" would invite paying the rest unseen.
  const [knownTotal, setKnownTotal] = useState(payment.totalCentavos);
  if (knownTotal !== payment.totalCentavos && !isLoading && !onRetry && !saving.isSaving) {
    setKnownTotal(payment.totalCentavos);
    payment.startOver();
    setStep(1);
  }

  const close = () => !saving.isSaving && onClose();
  const canGoOn = picked.length > 0 && (step === 1 || Boolean(payment.method));

  function goOn() {
    if (step === 2) payment.resetDueDate();
    setStep(step === 1 ? 2 : 3);
  }

  function confirm() {
    const { canConfirm, method, allocations } = payment;
    if (canConfirm && method) void saving.run({ write: () => onConfirm(allocations(), method.codigo) });
  }

  return (
    <FormModal
      isOpen
      onClose={close}
      size="lg"
      className="sm:h-168"
      title="Vendas Pendentes"
      subtitle={customer?.nome || 'Cliente'}
      headerIcon={<HandCoins />}
      headerActions={
        customer?.id &&
        isListed && (
          <Button
            className="max-sm:px-2.5"
            icon={<MessageCircle className="max-sm:hidden" />}
            disabled={saving.isSaving}
            onClick={() => setCharging(true)}
          >
            <span>
              Cobrar<span className="max-sm:hidden"> no WhatsApp</span>
            </span>
          </Button>
        )
      }
      headerExtra={<StepStrip step={step} />}
      customFooter={
        <>
          {step === 1 && (
            <PrintButton
              owed={owed.filter(({ entries }) => entries.some(({ key }) => selected.has(key)))}
              customer={customer}
            />
          )}
          <Button disabled={saving.isSaving} onClick={close}>
            Cancelar
          </Button>
          {step === 3 ? (
            <SaveButton loading={saving.isSaving} disabled={!payment.canConfirm} onSave={confirm}>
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
        <AmountStep payment={payment} isBusy={saving.isSaving} onBack={() => setStep(2)} />
      )}
      {shownSaleId && <CreditSaleDetails saleId={shownSaleId} customer={customer} onClose={() => showSale(null)} />}
      <WhatsappChargeDialog
        cliente={isCharging && customer?.id ? { id: String(customer.id), nome: customer.nome } : null}
        onClose={() => setCharging(false)}
      />
    </FormModal>
  );
}

function NoSales({ isLoading, onRetry }: Pick<PendingSalesPaymentDialogProps, 'isLoading' | 'onRetry'>) {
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
      onClick={() => runWithFeedback(() => printOwedSales(owed, customer))}
    >
      {isSuccess ? 'Impresso' : 'Imprimir selecionadas'}
    </Button>
  );
}
