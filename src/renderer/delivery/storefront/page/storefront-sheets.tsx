import { AccountSheets } from '../account/account-sheets.tsx';
import { AddressSheets } from '../address/address-sheets.tsx';
import { isCombo, type PublicDeliveryStore } from '../api/public-store-record.ts';
import { CheckoutSheets } from '../checkout/checkout-sheets.tsx';
import type { MenuItem } from '../menu/menu-sections.ts';
import { StoreInfoSheet } from '../menu/store-info-sheet.tsx';
import { ComboDetailSheet } from '../product/combo-detail-sheet.tsx';
import { ProductDetailSheet } from '../product/product-detail-sheet.tsx';
import type { Storefront, StorefrontAccount, StorefrontAddress, StorefrontBag } from './storefront-state.ts';

interface StorefrontSheetsProps {
  store: PublicDeliveryStore;
  storefront: Storefront;
  bag: StorefrontBag;
  address: StorefrontAddress;
  account: StorefrontAccount;
  /** The product or combo that the customer looks at. */
  chosen: MenuItem | null;
  onCloseChosen: () => void;
}

/** All that opens over the menu. */
export function StorefrontSheets({
  store,
  storefront,
  bag,
  address,
  account,
  chosen,
  onCloseChosen,
}: StorefrontSheetsProps) {
  return (
    <>
      {chosen &&
        (isCombo(chosen) ? (
          <ComboDetailSheet combo={chosen} onClose={onCloseChosen} onAdicionarAoCarrinho={bag.addComboToBag} />
        ) : (
          <ProductDetailSheet produto={chosen} onClose={onCloseChosen} onAdicionarAoCarrinho={bag.addProductToBag} />
        ))}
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
