import { useState } from 'react';
import { PendingSalesPaymentDialog } from '../../sales/receivables/payment/pending-sales-payment-dialog.tsx';
import { usePendingSales } from '../../sales/receivables/payment/use-pending-sales.ts';
import type { Cliente } from '../cliente-record.ts';
import { autoPrintReceipts } from './batch-receipts.ts';
import { DebtPaidDialog } from './debt-paid-dialog.tsx';
import { type PaymentBatch, payBatch } from './payment-batch.ts';

/** Takes a customer's money for their open sales, and then offers the receipts. Open while it is mounted. */
export function DebtPaymentFlow({ customer, onClose }: { customer: Cliente; onClose: () => void }) {
  const [paid, setPaid] = useState<PaymentBatch | null>(null);
  const pending = usePendingSales(customer.id);

  if (paid) return <DebtPaidDialog batch={paid} onClose={onClose} />;
  return (
    <PendingSalesPaymentDialog
      isOpen
      {...pending}
      customer={customer}
      onConfirm={async (payment, once) => {
        const batch = await payBatch({ customer, sales: pending.sales, payment }, once);
        if (batch.lines.length > 0) void autoPrintReceipts(batch);
        return batch;
      }}
      onPaid={(batch) => (batch.lines.length > 0 ? setPaid(batch) : onClose())}
      onClose={onClose}
    />
  );
}
