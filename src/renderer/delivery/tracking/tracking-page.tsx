import { PackageSearch } from 'lucide-react';
import { useEffect, useLayoutEffect, useState } from 'react';
import { Link, useParams } from 'wouter';
import { apiErrorMessage } from '../../data/api-error.ts';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { SkeletonBlock } from '../../shell/ui/skeleton.tsx';
import { saveTrackingToken } from '../storefront/api/tracking-token.ts';
import { deliveryThemeStyle } from '../storefront/kit/delivery-theme.ts';
import { StorefrontPrimaryButton } from '../storefront/kit/storefront-primary-button.tsx';
import { forgetUnpaidOrder, isPixUnpaid, keepForPayment } from '../storefront/page/unpaid-order.ts';
import { storePath } from './store-path.ts';
import { TrackedOrder } from './tracked-order.tsx';
import { type TrackedAddress, useTrackedOrder } from './use-tracked-order.ts';

/** Where a customer follows one order, without a login. */
export function DeliveryOrderTrackingPage() {
  const { trackingCode, pedidoId, empresaSlug }: TrackedAddress = useParams();
  const address = {
    trackingCode: decoded(trackingCode),
    pedidoId: decoded(pedidoId),
    empresaSlug: decoded(empresaSlug),
  };
  return (
    <div style={deliveryThemeStyle()} className="min-h-dvh">
      <Tracking key={Object.values(address).join('/')} address={address} />
    </div>
  );
}

/** The router leaves the signs of an address, such as a slash, as they were written in a segment. */
function decoded(segment = ''): string {
  try {
    return decodeURIComponent(segment);
  } catch {
    return segment;
  }
}

function Tracking({ address }: { address: TrackedAddress }) {
  useTokenOfLink(address.pedidoId);
  const { data: order, error, dataUpdatedAt } = useTrackedOrder(address);
  // Each new try begins without an error, and what stands on the page would flicker.
  const [lastError, setLastError] = useState(error);
  if (error && error !== lastError) setLastError(error);

  const slug = order?.delivery_slug || address.empresaSlug || '';
  useEffect(() => {
    if (order && !isPixUnpaid(order)) forgetUnpaidOrder(slug, order);
  }, [order, slug]);

  if (order) {
    const pay = isPixUnpaid(order) ? () => keepForPayment(slug, order) : undefined;
    return <TrackedOrder order={order} storeLink={storePath(slug)} onPay={pay} readAt={new Date(dataUpdatedAt)} />;
  }
  return lastError ? (
    <TrackingNotFoundView message={apiErrorMessage(lastError, ' ').trim()} slug={address.empresaSlug} />
  ) : (
    <TrackingLoadingView />
  );
}

/** Links to an order by its id carry its token, which belongs neither in the address bar nor in the history. */
function useTokenOfLink(pedidoId: string | undefined): void {
  // Before the first read, which needs the token: queries begin in the effects after these.
  useLayoutEffect(() => {
    const url = new URL(window.location.href);
    const token = url.searchParams.get('token')?.trim();
    if (!pedidoId || !token) return;
    saveTrackingToken(pedidoId, token);
    url.searchParams.delete('token');
    window.history.replaceState(window.history.state, '', url);
  }, [pedidoId]);
}

function TrackingLoadingView() {
  return (
    <main role="status" aria-busy="true" aria-label="Carregando pedido" className="mx-auto max-w-xl animate-pulse p-4">
      <SkeletonBlock className="h-14 rounded-card" />
      <SkeletonBlock className="mt-4 h-72 rounded-card" />
      <SkeletonBlock className="mt-4 h-40 rounded-card" />
    </main>
  );
}

function TrackingNotFoundView({ message, slug }: { message: string; slug: string | undefined }) {
  return (
    <main className="flex min-h-dvh items-center justify-center p-4">
      <EmptyState
        icon={<PackageSearch />}
        title="Não encontramos esse pedido"
        description={message || 'Confira o link que você recebeu no WhatsApp.'}
      >
        <div className="flex w-72 max-w-full flex-col gap-2">
          <StorefrontPrimaryButton onClick={() => window.location.reload()}>Tentar de novo</StorefrontPrimaryButton>
          {slug && (
            <Link
              href={storePath(slug)}
              className="flex h-12 items-center justify-center font-semibold text-(--delivery-primary)"
            >
              Voltar pra loja
            </Link>
          )}
        </div>
      </EmptyState>
    </main>
  );
}
