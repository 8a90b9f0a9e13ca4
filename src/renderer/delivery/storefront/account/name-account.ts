import { updateProfile } from '../api/delivery-customer.ts';
import type { Storefront } from '../page/storefront-state.ts';

/** An account without a name takes the first one that its customer gives. All else that is typed for an order stays with it. */
export async function nameAccount({ slug, read, change }: Storefront): Promise<void> {
  const { cliente, dadosCliente } = read();
  if (!cliente || cliente.nome?.trim()) return;
  const { telefone, email, cpf } = cliente;
  const body = { nome: dadosCliente.nome.trim(), telefone, email, cpf };
  // The next order asks for the name again.
  const saved = await updateProfile(slug, body).catch(() => undefined);
  if (saved && read().cliente?.id === saved.cliente.id) change({ cliente: saved.cliente });
}
