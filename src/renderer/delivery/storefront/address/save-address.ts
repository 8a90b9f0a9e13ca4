/*
 * Saves and removes delivery addresses, on the server for a customer with an account and on the
 * device for a guest. A save checks the delivery area, stores the address, makes it the order's
 * and closes the sheet, in that order; an error on the way goes to the caller. A removal reports
 * its own errors in a toast instead. When creating or deleting on the server fails, the session is
 * fetched to see whether the change was made after all.
 */
import { apiErrorMessage } from '../../../data/api-error.ts';
import { onlyDigits } from '../../../data/digits.ts';
import { toast } from '../../../shell/ui/toast.ts';
import { createAddress, deleteAddress, fetchSession, updateAddress } from '../api/delivery-customer.ts';
import { type DeliveryCustomerAddress, type EnderecoSalvo, toEnderecoSalvo } from '../api/delivery-customer-record.ts';
import { validateDeliveryArea } from '../api/public-delivery.ts';
import type { Storefront, StorefrontAddress } from '../page/storefront-state.ts';
import { type EnderecoEntrega, storedNumero } from './endereco-entrega.ts';

/** Fails where the store doesn't deliver, and then keeps nothing. The saved address is the order's from then on. */
export async function saveAddress(
  { slug, read, closeSheet }: Storefront,
  address: StorefrontAddress,
  typed: EnderecoEntrega,
  editedId: string,
): Promise<void> {
  const record = savedRecord(typed, editedId);
  const { endereco, numero, bairro, cidade, estado, cep } = record;
  await validateDeliveryArea(slug, { endereco, numero, bairro, cidade, estado, cep });

  if (read().cliente) {
    const addresses = await saveToAccount(slug, record, editedId);
    address.showAccountAddresses(addresses);
    const saved = addresses.map(toEnderecoSalvo);
    // An edited address is found by its id. A new one carries an id made here, not the server's,
    // so it is found by street, number and complement; failing both, the first of the list is
    // taken.
    const stored =
      saved.find(({ id }) => id === editedId) ?? saved.find((other) => isSameAddress(other, record)) ?? saved[0];
    // If the server lists nothing, the order still gets the address as typed, without an account
    // id.
    address.selectAddress(stored ?? record, stored?.id ?? '');
  } else {
    // The record goes to the front and replaces those with its id or its contents, so neither an
    // edit nor saving "Rua A, 80" twice leaves a double.
    address.changeDeviceAddresses((saved) => [record, ...saved.filter((other) => !isSameAddress(other, record))]);
    address.selectAddress(record, '');
  }
  closeSheet('address');
  toast.success(editedId ? 'Endereço atualizado' : 'Endereço salvo', 'Vamos entregar nesse endereço.');
}

/**
 * A new address gets the current time in milliseconds as its id; an edited one keeps its own, by
 * which the old record is found and replaced.
 */
function savedRecord(typed: EnderecoEntrega, editedId: string): EnderecoSalvo {
  return {
    id: editedId || String(Date.now()),
    endereco: typed.rua.trim(),
    numero: storedNumero(typed),
    complemento: typed.complemento.trim(),
    pontoReferencia: typed.referencia.trim(),
    tipoFavorito: typed.apelido,
    dataSalvo: new Date().toISOString(),
    bairro: typed.bairro.trim(),
    cidade: typed.cidade.trim(),
    estado: typed.estado,
    cep: onlyDigits(typed.cep),
  };
}

function saveToAccount(slug: string, record: EnderecoSalvo, editedId: string): Promise<DeliveryCustomerAddress[]> {
  const { endereco, numero, complemento, bairro, cidade, estado, cep } = record;
  const body = {
    tipo_favorito: record.tipoFavorito,
    endereco,
    numero,
    complemento,
    ponto_referencia: record.pontoReferencia,
    bairro,
    cidade,
    estado,
    cep,
    // The next visit begins with the address used last.
    principal: true,
  };
  // A failed update is passed on directly: trying again sends the same body to the same id,
  // whereas creating again could add a second address.
  if (editedId) return updateAddress(slug, editedId, body);
  return createAddress(slug, body).catch((error) =>
    despiteLostAnswer(slug, error, (saved) => saved.some((other) => isSameAddress(toEnderecoSalvo(other), record))),
  );
}

function removeFromAccount(slug: string, id: string): Promise<DeliveryCustomerAddress[]> {
  // The removal counts as done once no address has this id, which is also true of an empty list.
  return deleteAddress(slug, id).catch((error) =>
    despiteLostAnswer(slug, error, (saved) => saved.every((other) => other.id !== id)),
  );
}

/** The server may have made a change whose answer never came. */
async function despiteLostAnswer(
  slug: string,
  error: unknown,
  isDone: (saved: DeliveryCustomerAddress[]) => boolean,
): Promise<DeliveryCustomerAddress[]> {
  // A failure here becomes null, so the caller gets the first error and not this one.
  const session = await fetchSession(slug).catch(() => null);
  if (session && isDone(session.enderecos)) return session.enderecos;
  throw error;
}

function isSameAddress(one: EnderecoSalvo, other: EnderecoSalvo): boolean {
  // The texts must match exactly, including capitals.
  const isSamePlace = (['endereco', 'numero', 'complemento'] as const).every((name) => one[name] === other[name]);
  return one.id === other.id || isSamePlace;
}

export async function removeSavedAddress(
  { slug, read }: Storefront,
  address: StorefrontAddress,
  { id }: EnderecoSalvo,
): Promise<void> {
  try {
    if (read().cliente) address.showAccountAddresses(await removeFromAccount(slug, id));
    else address.changeDeviceAddresses((saved) => saved.filter((other) => other.id !== id));
  } catch (error) {
    toast.error('Não deu pra remover', apiErrorMessage(error, 'Tente de novo em instantes.'));
    // Leaves the order's address alone, since the saved one is still there.
    return;
  }
  // The order must not keep pointing at an address that is gone from the list.
  if (address.selecionadoId === id) address.forgetSelectedAddress();
  toast.success('Endereço removido');
}
