/*
 * Keeps the list of saved addresses and copies the chosen one into the storefront's state. The
 * list starts with the device's addresses and can be switched to the account's and back. The
 * selection isn't stored in the list: it is the account id in the state or, without one, the first
 * address whose contents match the order's.
 */
import { useState } from 'react';
import { createStore, useStore } from '../../../shell/store.ts';
import { type DeliveryCustomerAddress, type EnderecoSalvo, toEnderecoSalvo } from '../api/delivery-customer-record.ts';
import type { Storefront, StorefrontAddress, StorefrontState } from '../page/storefront-state.ts';
import { cleanStreetLine } from './address-lines.ts';
import { readDeviceAddresses, writeDeviceAddresses } from './device-addresses.ts';

/** Where the order goes, and the addresses to choose from: the account's, or those that a guest has saved on the device. */
export function useStorefrontAddress({ state, read, change }: Storefront): StorefrontAddress {
  const [list] = useState(() => createStore(readDeviceAddresses()));
  const saved = useStore(list);

  function selectAddress(address: EnderecoSalvo, accountId: string, onlyWhereEmpty = false) {
    const { dadosCliente, confirmacaoEndereco } = read();
    const isTyped = dadosCliente.endereco.trim() && confirmacaoEndereco.numero.trim();
    // With onlyWhereEmpty, an order that has both street and number keeps them; if either is
    // blank, the whole address is replaced.
    if (onlyWhereEmpty && isTyped) return;

    const { numero, complemento, pontoReferencia, tipoFavorito, bairro, cidade, estado, cep } = address;
    // isOrderAddress cleans the street in the same way before comparing, so the two must stay
    // alike for a guest's choice to be recognised.
    const rua = cleanStreetLine(address.endereco, address);
    change({
      dadosCliente: { ...dadosCliente, endereco: rua },
      detalhesEndereco: { rua, numero, bairro, cidade, estado: estado.toUpperCase(), cep },
      confirmacaoEndereco: { numero, complemento, pontoReferencia, tipoFavorito },
      enderecoSelecionadoId: accountId,
    });
  }

  return {
    enderecosSalvos: saved,
    selecionadoId: state.enderecoSelecionadoId || (saved.find((address) => isOrderAddress(address, state))?.id ?? ''),
    selectAddress,
    // Changes only what is listed; the guest's addresses stay in localStorage, from where
    // showDeviceAddresses reads them again.
    showAccountAddresses: (addresses: readonly DeliveryCustomerAddress[]) => list.set(addresses.map(toEnderecoSalvo)),
    showDeviceAddresses: () => list.set(readDeviceAddresses()),
    changeDeviceAddresses(update) {
      // Works on the list as shown and then stores it on the device, so it may be called only
      // while the device's addresses are listed; otherwise the account's would be written there.
      const addresses = update(list.get());
      list.set(addresses);
      writeDeviceAddresses(addresses);
    },
    forgetSelectedAddress() {
      const { dadosCliente, detalhesEndereco } = read();
      // City and state stay in detalhesEndereco; the rest of the address is emptied, along with
      // the account id.
      change({
        dadosCliente: { ...dadosCliente, endereco: '' },
        detalhesEndereco: { ...detalhesEndereco, rua: '', numero: '', bairro: '', cep: '' },
        confirmacaoEndereco: { numero: '', complemento: '', pontoReferencia: '', tipoFavorito: '' },
        enderecoSelecionadoId: '',
      });
    },
  };
}

/** Also of one that was chosen in an earlier visit. */
function isOrderAddress(address: EnderecoSalvo, { dadosCliente, confirmacaoEndereco }: StorefrontState): boolean {
  // The first test keeps an order without a street from matching a saved address that has none
  // either.
  return (
    dadosCliente.endereco !== '' &&
    dadosCliente.endereco === cleanStreetLine(address.endereco, address) &&
    confirmacaoEndereco.numero === address.numero &&
    confirmacaoEndereco.complemento === address.complemento
  );
}
