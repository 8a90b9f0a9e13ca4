import type { Caller } from '../frame/caller.ts';
import { debtByCustomer } from '../sales/debts.ts';
import type { Cliente } from './records/clientes.ts';

/** Reads customers as they are answered: with their balances in reais. */
export function customerReader({ company, ownerId }: Caller) {
  const debts = debtByCustomer(company);
  return (cliente: Cliente) => ({
    ...cliente,
    cpf_cnpj: cliente.cpf ?? cliente.cnpj,
    saldo_credito: cliente.saldo_credito_centavos / 100,
    saldo_devedor: (debts.get(cliente.id) ?? 0) / 100,
    usuario_id: ownerId,
  });
}
