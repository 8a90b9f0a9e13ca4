import { ArrowLeft, CircleAlert, MessageCircle } from 'lucide-react';
import type { ReactNode } from 'react';
import { Link } from 'wouter';
import { mapsSearchAddress } from '../../../settings.ts';
import { formatCentavos } from '../../data/money.ts';
import type { PublicDeliveryOrder } from '../storefront/api/public-order-record.ts';
import { changeToCheck } from '../storefront/checkout/unanswered-order.ts';
import { StorefrontSection } from '../storefront/kit/storefront-section.tsx';
import { OrderProgress } from './order-progress.tsx';
import { PaymentSummary } from './payment-summary.tsx';
import { itemAmount, storeWhatsAppLink, trackingAddressBlock, trackingFinalBanner } from './tracking-rules.ts';

interface TrackedOrderProps {
  order: PublicDeliveryOrder;
  storeLink: string;
  onPay: (() => void) | undefined;
  readAt: Date;
}

export function TrackedOrder({ order, storeLink, onPay, readAt }: TrackedOrderProps) {
  const banner = trackingFinalBanner(order);
  const whatsAppLink = storeWhatsAppLink(order);
  const toCheck = changeToCheck(order.id);
  return (
    <div className="mx-auto min-h-dvh max-w-xl border-line sm:border-x">
      <header className="sticky top-0 z-10 flex h-16 items-center gap-1 border-b border-line bg-surface px-4">
        <Link
          href={storeLink}
          aria-label="Voltar pra loja"
          className="-ml-3 flex size-12 shrink-0 items-center justify-center rounded-control text-ink-muted hover:bg-sunken hover:text-ink"
        >
          <ArrowLeft className="size-5" />
        </Link>
        <div className="min-w-0 flex-1">
          <h1 className="truncate text-base font-semibold" title={order.loja_nome ?? undefined}>
            {order.loja_nome || 'Seu pedido'}
          </h1>
          <p className="text-xs text-ink-muted">Pedido #{order.numero_pedido}</p>
        </div>
      </header>
      <main>
        {banner ? (
          <section role="alert" className="mb-2 bg-danger-soft px-4 py-5 text-danger-ink">
            <h2 className="flex items-center gap-2 text-lg font-semibold">
              <CircleAlert className="size-5 shrink-0" />
              {banner.title}
            </h2>
            {order.motivo_recusa && (
              <p className="mt-2 wrap-anywhere">
                <span className="font-semibold">Motivo:</span> {order.motivo_recusa}
              </p>
            )}
            <p className="mt-2">{banner.text}</p>
            <div className="mt-4 flex flex-col gap-2 sm:flex-row">
              <Link
                href={storeLink}
                className={`${bannerButton} bg-(--delivery-primary) text-white hover:bg-(--delivery-primary-hover)`}
              >
                Fazer novo pedido
              </Link>
              {whatsAppLink && (
                <OutsideLink
                  href={whatsAppLink}
                  className={`${bannerButton} border border-line-strong bg-surface text-ink hover:bg-sunken`}
                >
                  Falar com a loja
                </OutsideLink>
              )}
            </div>
          </section>
        ) : (
          <OrderProgress order={order} storeLink={storeLink} onPay={onPay} readAt={readAt} />
        )}
        {!banner && toCheck && (
          <p className="mb-2 bg-warning-soft px-4 py-3 font-medium text-warning-ink">
            Confira o pedido: a primeira tentativa pode ter chegado à loja antes da sua última mudança.{' '}
            {toCheck === 'sacola'
              ? 'Os produtos novos continuam na sacola. Se algo mais estiver diferente, fale com a loja.'
              : 'Se algo estiver diferente, fale com a loja.'}
          </p>
        )}
        {whatsAppLink && !banner && (
          <section className="mb-2 flex items-center gap-3 bg-surface px-4 py-3">
            <MessageCircle className="size-5 shrink-0 text-success" />
            <div className="min-w-0 flex-1">
              <h2 className="font-semibold">Precisa de ajuda?</h2>
              <p className="text-ink-muted">Fale com a loja pelo WhatsApp</p>
            </div>
            <OutsideLink href={whatsAppLink} className={textLink}>
              Abrir
            </OutsideLink>
          </section>
        )}
        <AddressSection order={order} />
        <ItemsSection order={order} />
        <PaymentSummary order={order} />
      </main>
    </div>
  );
}

function AddressSection({ order }: { order: PublicDeliveryOrder }) {
  const isPickup = order.tipo_entrega === 'retirar';
  const { principal, referencia } = trackingAddressBlock(order);
  const map = `${mapsSearchAddress}?${new URLSearchParams({ api: '1', query: principal })}`;
  return (
    <StorefrontSection
      titulo={isPickup ? 'Retirar em' : 'Entregar em'}
      acao={
        !isPickup &&
        principal && (
          <OutsideLink href={map} className={textLink}>
            Ver no mapa
          </OutsideLink>
        )
      }
    >
      <p className="wrap-anywhere">{principal || 'Endereço não informado'}</p>
      {referencia && <p className="mt-1 wrap-anywhere text-ink-muted">{referencia}</p>}
    </StorefrontSection>
  );
}

function ItemsSection({ order: { itens, observacao } }: { order: PublicDeliveryOrder }) {
  return (
    <StorefrontSection titulo={`Itens (${itens.length})`}>
      {itens.length === 0 && <p className="text-ink-muted">Nenhum item encontrado neste pedido.</p>}
      <ul className="divide-y divide-line">
        {itens.map((item) => (
          <li key={item.id} className="flex gap-3 py-2.5 first:pt-0 last:pb-0">
            <span className="money w-8 shrink-0 font-semibold">{Math.round(item.quantidade)}×</span>
            <div className="min-w-0 flex-1 wrap-anywhere">
              <p className="font-medium">{item.produto_nome}</p>
              {item.componentes && item.componentes.length > 0 && (
                <p className="text-ink-muted">{item.componentes.map((option) => option.componente_nome).join(', ')}</p>
              )}
            </div>
            <span className="money">{formatCentavos(itemAmount(item))}</span>
          </li>
        ))}
      </ul>
      {observacao && (
        <p className="mt-3 rounded-control bg-canvas px-3 py-2 wrap-anywhere">
          <span className="font-semibold">Observação:</span> {observacao}
        </p>
      )}
    </StorefrontSection>
  );
}

function OutsideLink({ href, className, children }: { href: string; className: string; children: ReactNode }) {
  return (
    <a href={href} target="_blank" rel="noreferrer" className={className}>
      {children}
    </a>
  );
}

const textLink =
  'flex h-10 shrink-0 items-center rounded-control px-2 font-semibold text-(--delivery-primary) hover:bg-(--delivery-primary-soft)';
const bannerButton = 'flex h-12 items-center justify-center rounded-card px-4 text-base font-semibold sm:flex-1';
