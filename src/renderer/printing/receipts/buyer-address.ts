import { readMainAddress } from '../../customers/main-address.ts';
import type { CustomerToPrint } from './sale-receipt-customer.ts';
import type { SaleToPrint } from './sale-receipt-record.ts';

/** The registered customer's whole address: a row of a list has only the city. Empty where one is known already. */
export async function readBuyerAddress(
  customer: CustomerToPrint | null | undefined,
  sale: SaleToPrint | undefined,
): Promise<string> {
  if (customer ? customer.endereco : sale?.enderecoConsumidor) return '';
  const clienteId = customer?.id || sale?.clienteId;
  return clienteId ? readMainAddress(clienteId) : '';
}
