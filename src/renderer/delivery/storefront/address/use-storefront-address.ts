import { useState } from 'react';
import { createStore, useStore } from '../../../shell/store.ts';
import { type DeliveryCustomerAddress, type EnderecoSalvo, toEnderecoSalvo } from '../api/delivery-customer-record.ts';
import type { Storefront, StorefrontAddress } from '../page/storefront-state.ts';
import { cleanStreetLine } from './address-lines.ts';
import { readDeviceAddresses, writeDeviceAddresses } from './device-addresses.ts';

/** Where the order goes, and the addresses to choose from: the account's, or those that a guest has saved on the device. */
export function useStorefrontAddress({ state, read, change }: Storefront): StorefrontAddress {
  const [lists] = useState(() => createStore({ saved: readDeviceAddresses(), deviceChoice: '' }));
  const { saved, deviceChoice } = useStore(lists);
  const show = (addresses: readonly EnderecoSalvo[]) => lists.set({ ...lists.get(), saved: addresses });

  function selectAddress(address: EnderecoSalvo, accountId: string, onlyWhereEmpty = false) {
    const { dadosCliente, confirmacaoEndereco } = read();
    const isTyped = dadosCliente.endereco.trim() && confirmacaoEndereco.numero.trim();
    if (onlyWhereEmpty && isTyped) return;

    const { numero, complemento, pontoReferencia, tipoFavorito, bairro, cidade, estado, cep } = address;
    const rua = cleanStreetLine(address.endereco, address);
    change({
      dadosCliente: { ...dadosCliente, endereco: rua },
      detalhesEndereco: { rua, numero, bairro, cidade, estado: estado.toUpperCase(), cep },
      confirmacaoEndereco: { numero, complemento, pontoReferencia, tipoFavorito },
      enderecoSelecionadoId: accountId,
    });
    lists.set({ ...lists.get(), deviceChoice: accountId ? '' : address.id });
  }

  return {
    enderecosSalvos: saved,
    selecionadoId: state.enderecoSelecionadoId || deviceChoice,
    selectAddress,
    showAccountAddresses: (addresses: readonly DeliveryCustomerAddress[]) => show(addresses.map(toEnderecoSalvo)),
    showDeviceAddresses: () => show(readDeviceAddresses()),
    changeDeviceAddresses(update) {
      const addresses = update(lists.get().saved);
      show(addresses);
      writeDeviceAddresses(addresses);
    },
    forgetSelectedAddress() {
      const { dadosCliente, detalhesEndereco } = read();
      change({
        dadosCliente: { ...dadosCliente, endereco: '' },
        detalhesEndereco: { ...detalhesEndereco, rua: '', numero: '', bairro: '', cep: '' },
        confirmacaoEndereco: { numero: '', complemento: '', pontoReferencia: '', tipoFavorito: '' },
        enderecoSelecionadoId: '',
      });
      lists.set({ ...lists.get(), deviceChoice: '' });
    },
  };
}
