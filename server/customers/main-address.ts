/*
 * Settles which of a customer's addresses is the main one and copies it into the customer's
 * record. It reads the stored addresses, so it has to run after the change was written.
 */
import type { Records } from '../frame/records.ts';
import { clientes } from './records/clientes.ts';
import { enderecosClientes } from './records/clientes-listas.ts';

/** After a change to a customer's addresses: one of them is the main one, which the customer's record tells too. */
export function keepMainAddress(
  company: Records,
  cliente_id: string,
  changed?: { id: string; principal: unknown },
): void {
  const addresses = company.list(enderecosClientes, { where: { cliente_id } });
  // An address just marked as main wins over an older mark. Otherwise the first marked one stays,
  // or else the first in the list.
  const main = changed?.principal ? changed : (addresses.find(({ principal }) => principal) ?? addresses[0]);
  for (const { id, principal } of addresses) {
    // Writes only the addresses whose mark has to change.
    if (Boolean(principal) !== (id === main?.id)) company.update(enderecosClientes, id, { principal: id === main?.id });
  }
  // Without addresses this is undefined, and the customer's address fields are all cleared to
  // null.
  const address = addresses.find(({ id }) => id === main?.id);
  company.update(clientes, cliente_id, {
    endereco: address?.endereco ?? null,
    numero_endereco: address?.numero ?? null,
    complemento_endereco: address?.complemento ?? null,
    ponto_referencia: address?.ponto_referencia ?? null,
    bairro: address?.bairro ?? null,
    cidade: address?.cidade ?? null,
    estado: address?.estado ?? null,
    cep: address?.cep ?? null,
  });
}
