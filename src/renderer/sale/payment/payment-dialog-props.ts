import type { Cliente } from '../../customers/cliente-record.ts';
import type { PagamentoVenda } from '../venda-payload-record.ts';

/** Method, received amount and discount are the caller's: the dialog shows them and reports each change. */
export interface PaymentDialogProps {
  isOpen: boolean;
  onClose: () => void;
  title?: string;
  /** Chooses the first method when the given one is not listed. On by default. */
  autoSelectFirst?: boolean;
  /** Reais, before the discount. */
  subtotal: number;
  /** Reais, as typed: "12,50". */
  discount: string;
  /** Reais, after the discount. */
  total: number;
  paymentMethod: string;
  /** Reais, as typed. */
  receivedAmount: string;
  /** The caller is saving the sale. */
  isProcessing: boolean;
  selectedCustomer?: PayingCustomer | null;
  onPaymentMethodChange: (code: string) => void;
  onReceivedAmountChange: (text: string) => void;
  onDiscountChange?: (text: string) => void;
  /** Never rejects: true once the sale is saved. The caller closes the dialog. */
  onFinalizeSale?: (payments: PagamentoVenda[]) => Promise<boolean>;
  onStartPixOnline?: (payments: PagamentoVenda[]) => void;
  /** On by default. */
  showDiscount?: boolean;
  /** The caller's customer picker is showing. */
  showCustomerSelection?: boolean;
  onShowCustomerSelection?: (show: true) => void;
  className?: string;
  overlayClassName?: string;
  /** Earlier debts that the total includes. */
  dividaIncluidaCentavos?: number;
  /** The customer's store credit. */
  creditoClienteCentavos?: number;
}

export type PayingCustomer = Pick<Cliente, 'id' | 'nome'> & Partial<Pick<Cliente, 'prazo_vencimento' | 'url_foto'>>;
