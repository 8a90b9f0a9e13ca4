import { useState } from 'react';
import type { PendingPaymentAllocation } from '../../sales/receivables/payment/allocation.ts';
import { PendingSalesPaymentDialog } from '../../sales/receivables/payment/pending-sales-payment-dialog.tsx';
import { usePendingSales } from '../../sales/receivables/payment/use-pending-sales.ts';
import { refreshAfterSale } from '../../sales/refresh-after-sale.ts';
import { useSave } from '../../shell/form/use-save.ts';
import type { Cliente } from '../cliente-record.ts';
import { autoPrintReceipts } from './batch-receipts.ts';
import { DebtPaidDialog } from './debt-paid-dialog.tsx';
import { type PaymentBatch, payBatch } from './payment-batch.ts';

/** Takes a customer's money for their open sales, and then offers the receipts. Open while it is mounted. */
export function DebtPaymentFlow({ customer, onClose }: { customer: Cliente; onClose: () => void }) {
  const [paid, setPaid] = useState<PaymentBatch | null>(null);
  const pending = usePendingSales(customer.id);
  const saving = useSave();

  const confirm = (entries: PendingPaymentAllocation[], metodo: string) =>
    saving.run({
      async write(once) {
        const batch = await payBatch({ customer, sales: pending.sales, entries, metodo }, once);
        if (batch.lines.length > 0) void autoPrintReceipts(batch);
        return batch;
      },
      refresh: refreshAfterSale,
      onSaved: (batch) => (batch.lines.length > 0 ? setPaid(batch) : onClose()),
    });

  if (paid) return <DebtPaidDialog batch={paid} onClose={onClose} />;
  return <PendingSalesPaymentDialog isOpen {...pending} customer={customer} onConfirm={confirm} onClose={onClose} />;
}
