import type { Empresa } from '../../data/company/empresa-record.ts';
import type { NfceReceiptData } from './nfce-receipt-data.ts';
import type { PrintedCustomer } from './sale-receipt-customer.ts';
import type { ReceiptSale } from './sale-receipt-record.ts';

/** All that both forms of the sale receipt print. */
export interface SaleReceipt {
  sale: ReceiptSale;
  company: Partial<Empresa>;
  customer: PrintedCustomer;
  title: string;
  /** Who printed it. */
  operator: string;
  nfce?: NfceReceiptData;
  nfse?: NfseReceiptData;
}

/** The last words on a receipt, and on the counter's preview of it. */
export const FAREWELL = ['Obrigado pela preferência!', 'Volte sempre!'] as const;

/** Instead of "VENDA FINALIZADA", once the sale was cancelled or refunded. */
export function undoneWords({ status }: ReceiptSale): string {
  if (status === 'cancelado') return '*** VENDA CANCELADA ***';
  return status === 'estornado' ? '*** VENDA ESTORNADA ***' : '';
}

/** The NFS-e of a sale. Without `chave` receipts don't print it. */
export interface NfseReceiptData {
  chave?: string | null;
  numero?: number | string | null;
}
