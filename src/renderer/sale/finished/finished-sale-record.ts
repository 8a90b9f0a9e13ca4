import type { Cliente } from '../../customers/cliente-record.ts';
import { type ReceiptCustomer, receiptCustomerOf } from '../receipt-customer-record.ts';
import type { NfceVendaCriada, VendaGravada } from '../venda-payload-record.ts';

/** A saved sale. Its receipt and its fiscal notes read this alone: by then the counter stands on the next sale. */
export interface FinishedSale {
  venda: VendaGravada;
  /** The note that the server issued with the sale. */
  nfce: NfceVendaCriada | null;
  /** The server holds an earlier try, which differs from what the cashier confirmed last. */
  isEarlierTry?: boolean;
  cliente: Cliente | null;
  receiptCustomer: ReceiptCustomer;
  hasService: boolean;
  /** An item without registration has no tax data, so the sale can have no fiscal note. */
  hasUnregisteredItem: boolean;
}

export function withCliente(sale: FinishedSale, cliente: Cliente): FinishedSale {
  return { ...sale, cliente, receiptCustomer: receiptCustomerOf(cliente) };
}

/** Why the sale can have no fiscal note from the counter; null when it can. */
export function fiscalObstacle({ hasUnregisteredItem, venda }: FinishedSale): string | null {
  if (hasUnregisteredItem) return 'Venda tem item avulso (sem cadastro/NCM)';
  return venda.offline ? 'Venda feita sem conexão' : null;
}
