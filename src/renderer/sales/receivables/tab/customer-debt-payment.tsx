import { useQuery } from '@tanstack/react-query';
import { clienteQuery } from '../../../customers/clientes.ts';
import { payAllocations, tellChange, tellPayments } from '../payment/pay-allocation.ts';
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
  const { data: customer } = useQuery({ ...clienteQuery(id), enabled: id !== '' });
  const pending = usePendingSales(id);
  return (
    <PendingSalesPaymentDialog
      isOpen
      onClose={onClose}
      customer={customer ?? { id, nome }}
      {...pending}
      onConfirm={async (payment, once) => {
        const round = await payAllocations(payment, once);
        if (round.paid.length === 0) throw round.refusals[0];
        tellPayments(round);
        tellChange(round);
      }}
      onPaid={onClose}
    />
  );
}
