import { useEffect } from 'react';
import type { Store } from '../../../shell/store.ts';
import { guideBackGesture } from '../../../shell/ui/back-gesture.ts';
import { AccountSheets } from '../account/account-sheets.tsx';
import { AddressSheets } from '../address/address-sheets.tsx';
import type { PublicDeliveryStore } from '../api/public-store-record.ts';
import { CheckoutSheets } from '../checkout/checkout-sheets.tsx';
import type { MenuItem } from '../menu/menu-sections.ts';
import { StoreInfoSheet } from '../menu/store-info-sheet.tsx';
import { ChosenItemSheet } from '../product/chosen-item-sheet.tsx';
import type { Storefront, StorefrontAccount, StorefrontAddress, StorefrontBag } from './storefront-state.ts';

interface StorefrontSheetsProps {
  store: PublicDeliveryStore;
  storefront: Storefront;
  bag: StorefrontBag;
  address: StorefrontAddress;
  account: StorefrontAccount;
  chosenItem: Store<MenuItem | null>;
}

/** All that opens over the menu. */
export function StorefrontSheets({ store, storefront, bag, address, account, chosenItem }: StorefrontSheetsProps) {
  useEffect(guideBackGesture, []);
  return (
    <>
      <ChosenItemSheet chosenItem={chosenItem} bag={bag} />
      <StoreInfoSheet
        open={storefront.state.openSheets.has('store-info')}
        store={store}
        onClose={() => storefront.closeSheet('store-info')}
      />
      <AddressSheets storefront={storefront} address={address} />
      <AccountSheets storefront={storefront} account={account} />
      <CheckoutSheets storefront={storefront} bag={bag} account={account} />
    </>
  );
}
