import type { Cliente } from '../../customers/cliente-record.ts';
import type { ReceiptCustomer } from '../receipt-customer-record.ts';
import type { NfceVendaCriada, VendaGravada } from '../venda-payload-record.ts';

/** A saved sale. Its receipt and its fiscal notes read this alone: by then the counter stands on the next sale. */
export interface FinishedSale {
  venda: VendaGravada;
  /** The note that the server issued with the sale. */
  nfce: NfceVendaCriada | null;
  cliente: Cliente | null;
  receiptCustomer: ReceiptCustomer;
  hasService: boolean;
  /** An item without registration has no tax data, so the sale can have no fiscal note. */
  hasUnregisteredItem: boolean;
}
