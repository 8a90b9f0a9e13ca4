import type { Cliente } from '../customers/cliente-record.ts';
import { clienteQuery } from '../customers/clientes.ts';
import { readMainAddress } from '../customers/main-address.ts';
import { queryClient } from '../data/query-client.ts';
import { toast } from '../shell/ui/toast.ts';
import { changeSale, currentSale } from './current-sale.ts';
import { noReceiptCustomer, receiptCustomerOf } from './receipt-customer-record.ts';

/** The receipt must not go on naming whoever was chosen before. */
export function chooseCustomer(cliente: Cliente): void {
  changeSale({ cliente, receiptCustomer: noReceiptCustomer });
}

/** The lines stay. */
export function removeCustomer(): void {
  changeSale({ cliente: null, receiptCustomer: noReceiptCustomer });
}

/** The customer is the sale's consumer too, with name, document and main address. */
export async function chooseCustomerForReceipt(cliente: Cliente): Promise<void> {
  const receiptCustomer = receiptCustomerOf(cliente);
  changeSale({ cliente, receiptCustomer });
  toast.success('Cliente selecionado', `${receiptCustomer.name} adicionado ao cupom`);

  const address = await readMainAddress(cliente.id);
  if (currentSale.get().receiptCustomer !== receiptCustomer) return;
  changeSale({ receiptCustomer: { ...receiptCustomer, address } });
}

/** A customer from a quote has no limit, debt or store credit, and one from a stored sale has old ones. */
export async function refreshCustomer(id: string): Promise<void> {
  // The store credit may be spent by this very sale, which is answered again by its id.
  if (currentSale.get().unansweredCentavos !== null) return;
  const cliente = await queryClient.fetchQuery({ ...clienteQuery(id), retry: false }).catch(() => null);
  if (cliente && currentSale.get().cliente?.id === id) changeSale({ cliente });
}
