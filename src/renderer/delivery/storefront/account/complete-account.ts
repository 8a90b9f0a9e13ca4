import { onlyDigits } from '../../../data/digits.ts';
import { updateProfile } from '../api/delivery-customer.ts';
import type { Storefront } from '../page/storefront-state.ts';

/** An account that lacks its customer's name or CPF takes it from the order. All else that is typed for an order stays with it. */
export async function completeAccount({ slug, read, change }: Storefront): Promise<void> {
  const { cliente, dadosCliente } = read();
  if (!cliente) return;
  const { telefone, email } = cliente;
  const lacksName = !cliente.nome?.trim();
  const lacksCpf = !cliente.cpf && onlyDigits(dadosCliente.cpf).length === 11;
  if (!lacksName && !lacksCpf) return;
  const nome = lacksName ? dadosCliente.nome.trim() : cliente.nome;
  const cpf = lacksCpf ? dadosCliente.cpf : cliente.cpf;
  // The next order asks for them again.
  const saved = await updateProfile(slug, { nome, telefone, email, cpf }).catch(() => undefined);
  if (saved && read().cliente?.id === saved.cliente.id) change({ cliente: saved.cliente });
}
