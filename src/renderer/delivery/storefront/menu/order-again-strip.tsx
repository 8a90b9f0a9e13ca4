import { TriangleAlert } from 'lucide-react';
import { formatCentavos } from '../../../data/money.ts';
import { ImageWithFallback } from '../kit/image-with-fallback.tsx';
import { StorefrontSecondaryButton } from '../kit/storefront-secondary-button.tsx';
import { bagSubtotal } from '../page/order-totals.ts';
import type { OrderAgainCard } from '../page/storefront-state.ts';

interface OrderAgainStripProps {
  pedidos: readonly OrderAgainCard[];
  aberto: boolean;
  onAdicionar: (card: OrderAgainCard) => void;
}

const ORDER_AGAIN_MAX_LINES = 3;
const MAX_PHOTOS = 2;

export function OrderAgainStrip({ pedidos, aberto, onAdicionar }: OrderAgainStripProps) {
  const cards = pedidos.filter(({ itens }) => itens.length > 0);
  if (cards.length === 0) return null;
  return (
    <section aria-label="Peça de novo">
      <h2 className="mb-3 text-lg font-semibold">Peça de novo</h2>
      <ul className="-mx-4 flex pointer-coarse:scrollbar-none gap-3 overflow-x-auto px-4 py-1">
        {cards.map((card) => (
          <li key={card.id} className="flex w-70 shrink-0 flex-col gap-3 rounded-card bg-surface p-4 shadow-card">
            <Photos card={card} />
            <Lines card={card} />
            <LeftOut names={card.foraDoCardapio} />
            <div className="mt-auto flex flex-col gap-3">
              <span className="money text-base font-semibold">{formatCentavos(bagSubtotal(card.itens))}</span>
              <StorefrontSecondaryButton desabilitado={!aberto} onClick={() => onAdicionar(card)}>
                Adicionar à sacola
              </StorefrontSecondaryButton>
            </div>
          </li>
        ))}
      </ul>
    </section>
  );
}

function Photos({ card }: { card: OrderAgainCard }) {
  const photos = card.itens.flatMap(({ produto }) => produto.url_imagem || []).slice(0, MAX_PHOTOS);
  const square = 'size-15 rounded-control bg-sunken ring-2 ring-surface';
  if (photos.length === 0) return <div className={square} />;
  return (
    <div className="flex -space-x-3">
      {photos.map((url, index) => (
        <ImageWithFallback
          key={index}
          src={url}
          className={`${square} object-cover`}
          semFoto={<span className={square} />}
        />
      ))}
    </div>
  );
}

function Lines({ card: { itens } }: { card: OrderAgainCard }) {
  const more = itens.length - ORDER_AGAIN_MAX_LINES;
  return (
    <ul className="space-y-0.5">
      {itens.slice(0, ORDER_AGAIN_MAX_LINES).map(({ produto, quantidade }, index) => (
        <li key={index} className="truncate">{`${quantidade}× ${produto.nome}`}</li>
      ))}
      {more > 0 && <li className="text-ink-muted">{`+ ${more} ${more === 1 ? 'item' : 'itens'}`}</li>}
    </ul>
  );
}

function LeftOut({ names }: { names: readonly string[] }) {
  if (names.length === 0) return null;
  return (
    <p className="flex items-start gap-1.5 text-xs text-warning-ink">
      <TriangleAlert className="size-4 shrink-0" />
      {names.length === 1 ? `${names[0]} não está mais disponível` : `${names.length} itens não estão mais disponíveis`}
    </p>
  );
}
