import { useQuery } from '@tanstack/react-query';
import { useMemo } from 'react';
import { lastOrdersQuery } from '../api/delivery-customer.ts';
import type { PublicDeliveryStore } from '../api/public-store-record.ts';
import { waitMinutes } from '../checkout/schedule-slot.ts';
import { BagBar } from '../menu/bag-bar.tsx';
import { DeliveryCatalogue } from '../menu/delivery-catalogue.tsx';
import { mapLastOrderToBag } from '../menu/last-order.ts';
import type { MenuItem } from '../menu/menu-sections.ts';
import { OrderAgainStrip } from '../menu/order-again-strip.tsx';
import { StorefrontCover } from '../menu/storefront-cover.tsx';
import { StorefrontFooter } from '../menu/storefront-footer.tsx';
import { StorefrontHeader } from '../menu/storefront-header.tsx';
import { bagSubtotal, bagUnits } from './order-totals.ts';
import type { Storefront, StorefrontAccount, StorefrontBag } from './storefront-state.ts';

interface StorefrontMenuProps {
  store: PublicDeliveryStore;
  storefront: Storefront;
  bag: StorefrontBag;
  account: StorefrontAccount;
  onChoose: (item: MenuItem) => void;
}

/** All that lies under the sheets. */
export function StorefrontMenu({ store, storefront, bag, account, onChoose }: StorefrontMenuProps) {
  const { empresa, configuracoes } = store;
  const { cliente, sacola } = storefront.state;
  return (
    <>
      <StorefrontCover url={empresa.url_capa} />
      <StorefrontHeader
        empresaNome={empresa.nome}
        urlLogo={empresa.url_logo}
        aberto={configuracoes.aberto}
        tempoPreparacaoMinutos={configuracoes.tempo_preparacao_minutos}
        tempoEntregaMinutos={waitMinutes({ tipoEntrega: 'entrega' }, store)}
        taxaEntregaCentavos={configuracoes.taxa_entrega_fixa_centavos}
        clienteNome={cliente?.nome ?? ''}
        onOpenInfo={() => storefront.openSheet('store-info')}
        onOpenAuth={() => account.openAuthSheet('login')}
        onLogoutCliente={account.logoutCustomer}
      />
      <DeliveryCatalogue
        aberto={configuracoes.aberto}
        store={store}
        antesDosDestaques={
          cliente && <OrderAgain slug={storefront.slug} customerId={cliente.id} store={store} bag={bag} />
        }
        onSelect={onChoose}
      />
      <StorefrontFooter empresaNome={empresa.nome} currentYear={new Date().getFullYear()} />
      <BagBar totalItens={bagUnits(sacola)} total={bagSubtotal(sacola)} onClick={() => storefront.openSheet('bag')} />
    </>
  );
}

interface OrderAgainProps extends Pick<StorefrontMenuProps, 'store' | 'bag'> {
  slug: string;
  customerId: string;
}

function OrderAgain({ slug, customerId, store, bag }: OrderAgainProps) {
  const { data: orders } = useQuery(lastOrdersQuery(slug, customerId));
  const cards = useMemo(() => orders?.map((order) => mapLastOrderToBag(order, store)) ?? [], [orders, store]);
  return <OrderAgainStrip pedidos={cards} aberto={store.configuracoes.aberto} onAdicionar={bag.orderAgain} />;
}
