import { WhatsappChargeDialog } from '../../sales/receivables/whatsapp/whatsapp-charge-dialog.tsx';
import { CustomerCreditDialog } from '../credit/customer-credit-dialog.tsx';
import { CustomerCreditHistoryDialog } from '../credit/customer-credit-history-dialog.tsx';
import { DebtPaymentFlow } from '../debts/debt-payment-flow.tsx';
import { CustomerFormDialog } from '../form/customer-form-dialog.tsx';
import { CustomerSalesHistoryDialog } from '../history/customer-sales-history-dialog.tsx';
import { DebtPaymentHistoryDialog } from '../history/debt-payment-history-dialog.tsx';
import type { PageDialog } from './use-customer-actions.ts';

interface PageDialogsProps {
  dialog: PageDialog | null;
  onClose: () => void;
}

export function PageDialogs({ dialog, onClose }: PageDialogsProps) {
  return (
    <>
      {/* The sales history stays mounted: it keeps its class and period from one opening to the next. */}
      <CustomerSalesHistoryDialog customer={dialog?.name === 'sales' ? dialog.customer : null} onClose={onClose} />
      {dialog && <OpenDialog key={dialog.customer?.id} dialog={dialog} onClose={onClose} />}
    </>
  );
}

function OpenDialog({ dialog: { name, customer }, onClose }: PageDialogsProps & { dialog: PageDialog }) {
  switch (name) {
    case 'new':
    case 'edit':
      return <CustomerFormDialog isOpen customer={customer} onClose={onClose} />;
    case 'debtPayments':
      return <DebtPaymentHistoryDialog customer={customer} onClose={onClose} />;
    case 'pending':
      return <DebtPaymentFlow customer={customer} onClose={onClose} />;
    case 'charge':
      return <WhatsappChargeDialog cliente={{ id: String(customer.id), nome: customer.nome }} onClose={onClose} />;
    case 'credit':
      return <CustomerCreditDialog customer={customer} onClose={onClose} />;
    case 'creditHistory':
      return <CustomerCreditHistoryDialog customer={customer} onClose={onClose} />;
    default:
      return null;
  }
}
