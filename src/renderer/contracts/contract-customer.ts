import { type Cliente, enderecoPrincipal } from '../customers/cliente-record.ts';
import { enderecosClienteQuery } from '../customers/clientes.ts';
import { queryClient } from '../data/query-client.ts';
import { type ContratoCliente, contractCustomerSnapshot } from './contrato-record.ts';

/** A registered customer with the main address, which the clauses of a new contract name. */
export async function readContractCustomer(cliente: Cliente): Promise<ContratoCliente | null> {
  const main = enderecoPrincipal(await queryClient.fetchQuery(enderecosClienteQuery(cliente.id)));
  return contractCustomerSnapshot({
    ...main,
    numero_endereco: main?.numero,
    complemento_endereco: main?.complemento,
    ...cliente,
  });
}
