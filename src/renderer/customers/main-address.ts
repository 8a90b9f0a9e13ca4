import { formatCustomerAddress } from '../printing/customer-address.ts';
import { enderecoPrincipal } from './cliente-record.ts';
import { listarEnderecosCliente } from './clientes.ts';

/** On one line, for a receipt; empty when the customer has none or it can't be read. */
export async function readMainAddress(clienteId: string): Promise<string> {
  const enderecos = await listarEnderecosCliente(clienteId).catch(() => []);
  return formatCustomerAddress(enderecoPrincipal(enderecos));
}
