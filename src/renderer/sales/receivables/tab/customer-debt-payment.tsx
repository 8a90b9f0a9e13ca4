import { useSave } from '../../../shell/form/use-save.ts';
import { refreshAfterSale } from '../../refresh-after-sale.ts';
import type { PendingPaymentAllocation } from '../payment/allocation.ts';
import { payAllocation } from '../payment/pay-allocation.ts';
import { PendingSalesPaymentDialog } from '../payment/pending-sales-payment-dialog.tsx';
import { usePendingSales } from '../payment/use-pending-sales.ts';

interface CustomerDebtPaymentProps {
  /** Empty for sales without a customer, which nobody can be asked to pay. */
  id: string;
  nome: string;
  onClose: () => void;
}

/** Takes a customer's money for their open sales. It stays open only when no payment went through. */
export function CustomerDebtPayment({ id, nome, onClose }: CustomerDebtPaymentProps) {
  const pending = usePendingSales(id);
  const saving = useSave();

  const confirm = (entries: PendingPaymentAllocation[], metodo: string) =>
    saving.run({
      write: async (once) => {
        const payments = entries.map((entry) => payAllocation(entry, metodo, once));
        await Promise.allSettled(payments);
        await Promise.any(payments);
      },
      // Each payment has told its own failure.
      failure: () => {},
      refresh: refreshAfterSale,
      onSaved: onClose,
    });

  return (
    <PendingSalesPaymentDialog
      isOpen
      onClose={onClose}
      customer={{ id, nome, prazo_vencimento: 0 }}
      {...pending}
      onConfirm={confirm}
    />
  );
}
