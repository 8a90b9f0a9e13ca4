import { type Store, useStore } from '../../../shell/store.ts';
import { isCombo } from '../api/public-store-record.ts';
import type { MenuItem } from '../menu/menu-sections.ts';
import type { StorefrontBag } from '../page/storefront-state.ts';
import { ComboDetailSheet } from './combo-detail-sheet.tsx';
import { ProductDetailSheet } from './product-detail-sheet.tsx';

interface ChosenItemSheetProps {
  /** Its own store, so that a tap on the menu draws this sheet and nothing else. */
  chosenItem: Store<MenuItem | null>;
  bag: StorefrontBag;
}

/** The product or combo that the customer looks at. */
export function ChosenItemSheet({ chosenItem, bag }: ChosenItemSheetProps) {
  const item = useStore(chosenItem);
  const close = () => chosenItem.set(null);
  if (!item) return null;
  return isCombo(item) ? (
    <ComboDetailSheet combo={item} onClose={close} onAdicionarAoCarrinho={bag.addComboToBag} />
  ) : (
    <ProductDetailSheet produto={item} onClose={close} onAdicionarAoCarrinho={bag.addProductToBag} />
  );
}
