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

/** The NFS-e of a sale. Without `chave` receipts don't print it. */
export interface NfseReceiptData {
  chave?: string | null;
  numero?: number | string | null;
}
