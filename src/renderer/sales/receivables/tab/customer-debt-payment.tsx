import { useQuery } from '@tanstack/react-query';
import { clienteQuery } from '../../../customers/clientes.ts';
import { payAllocations, tellChange, tellPayments } from '../payment/pay-allocation.ts';
import { PendingSalesPaymentDialog } from '../payment/pending-sales-payment-dialog.tsx';
import { usePendingSales, usePendingSalesWithoutCustomer } from '../payment/use-pending-sales.ts';
import type { ReceivableCustomerGroup } from './receivable-groups.ts';

interface CustomerDebtPaymentProps {
  group: ReceivableCustomerGroup;
  onClose: () => void;
}

/** Takes a customer's money for their open sales. It stays open only when no payment went through. */
export function CustomerDebtPayment({ group, onClose }: CustomerDebtPaymentProps) {
  const { clienteId: id, clienteNome: nome, vendas } = group;
  const { data: customer } = useQuery({ ...clienteQuery(id), enabled: id !== '' });
  const ofCustomer = usePendingSales(id);
  const withoutCustomer = usePendingSalesWithoutCustomer(id ? [] : vendas.map((sale) => sale.id));
  return (
    <PendingSalesPaymentDialog
      isOpen
      onClose={onClose}
      customer={customer ?? { id, nome }}
      {...(id ? ofCustomer : withoutCustomer)}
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
