import { useQuery } from '@tanstack/react-query';
import { useDeferredValue, useState } from 'react';
import { useParams } from 'wouter';
import { LazyBoundary } from '../../../shell/lazy-boundary.tsx';
import { lazyComponent } from '../../../shell/lazy-component.ts';
import { loadPatiently } from '../../../shell/load-patiently.ts';
import { createStore } from '../../../shell/store.ts';
import { useStorefrontAccount } from '../account/use-storefront-account.ts';
import { useStorefrontAddress } from '../address/use-storefront-address.ts';
import { publicStoreQuery } from '../api/public-delivery.ts';
import { deliveryThemeStyle } from '../kit/delivery-theme.ts';
import type { MenuItem } from '../menu/menu-sections.ts';
import { firstState } from './first-state.ts';
import { OrderOnItsWay } from './order-on-its-way.tsx';
import { SheetsOnTheirWay } from './sheets-on-their-way.tsx';
import { StoreNotFound } from './store-not-found.tsx';
import { StorefrontMenu } from './storefront-menu.tsx';
import { StorefrontSkeleton } from './storefront-skeleton.tsx';
import { useCheckoutDraft } from './use-checkout-draft.ts';
import { useStorefront } from './use-storefront.ts';
import { useStorefrontBag } from './use-storefront-bag.ts';

/** Load behind the menu, before they are needed. */
const StorefrontSheets = lazyComponent(
  () => loadPatiently(() => import('./storefront-sheets.tsx'), { mayReload: true }),
  'StorefrontSheets',
);

/** Where a store's customers order, without a login of the system. */
export function DeliveryStorefrontPage() {
  const { empresaSlug = '' } = useParams<{ empresaSlug: string }>();
  return (
    // Layers take the pointer from the whole document. They cover this page anyway, whose cards would all be styled anew.
    <div style={deliveryThemeStyle()} className="pointer-events-auto min-h-dvh">
      <Visit key={empresaSlug} slug={empresaSlug} />
    </div>
  );
}

function Visit({ slug }: { slug: string }) {
  const { data: store, isFetched } = useQuery(publicStoreQuery(slug));
  const storefront = useStorefront(slug, store, () => firstState(slug));
  const bag = useStorefrontBag(storefront);
  const address = useStorefrontAddress(storefront);
  const account = useStorefrontAccount(storefront, address);
  const [chosenItem] = useState(() => createStore<MenuItem | null>(null));
  const isMenuDrawn = useDeferredValue(store !== undefined, false);
  useCheckoutDraft(storefront, account.isSessionChecked);

  const { acompanhamento } = storefront.state;
  if (acompanhamento) return <OrderOnItsWay {...acompanhamento} />;
  if (!store) return isFetched ? <StoreNotFound /> : <StorefrontSkeleton />;
  return (
    <>
      <StorefrontMenu store={store} storefront={storefront} bag={bag} account={account} onChoose={chosenItem.set} />
      <LazyBoundary>
        {isMenuDrawn ? (
          <StorefrontSheets
            store={store}
            storefront={storefront}
            bag={bag}
            address={address}
            account={account}
            chosenItem={chosenItem}
          />
        ) : (
          <SheetsOnTheirWay chosenItem={chosenItem} isSheetOpen={storefront.state.openSheets.size > 0} />
        )}
      </LazyBoundary>
    </>
  );
}
