/*
 * Mounts the address sheet while 'address' is among the open sheets and ties its callbacks to the
 * storefront. Returning null unmounts the sheet, so its form starts afresh at the next opening.
 */
import type { Storefront, StorefrontAddress } from '../page/storefront-state.ts';
import { DeliveryAddressSheet } from './delivery-address-sheet.tsx';
import { removeSavedAddress, saveAddress } from './save-address.ts';

interface AddressSheetsProps {
  storefront: Storefront;
  address: StorefrontAddress;
}

export function AddressSheets({ storefront, address }: AddressSheetsProps) {
  const { store, state, closeSheet } = storefront;
  if (!state.openSheets.has('address')) return null;
  return (
    <DeliveryAddressSheet
      enderecosSalvos={address.enderecosSalvos}
      selecionadoId={address.selecionadoId}
      cidadePadrao={store?.empresa.cidade ?? ''}
      estadoPadrao={store?.empresa.estado?.toUpperCase() ?? ''}
      onClose={() => closeSheet('address')}
      onSelecionarSalvo={(saved) => {
        // A guest's id isn't passed on; useStorefrontAddress then finds the selected address by
        // comparing its contents.
        address.selectAddress(saved, state.cliente ? saved.id : '');
        closeSheet('address');
      }}
      onRemoverSalvo={(saved) => removeSavedAddress(storefront, address, saved)}
      onSalvar={(typed, editedId) => saveAddress(storefront, address, typed, editedId)}
    />
  );
}
