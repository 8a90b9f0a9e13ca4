/*
 * Draws the bag step of the cart sheet in three parts: the list of lines, the footer with the
 * subtotal, and the action that empties the bag. The bag itself belongs to the parent: it comes in
 * through the props, and each change goes back through a callback. The only state kept here is
 * whether the emptying question is open.
 */
import { Plus, ShoppingBag } from 'lucide-react';
import { useState } from 'react';
import { formatCentavos } from '../../../data/money.ts';
import { EmptyState } from '../../../shell/ui/empty-state.tsx';
import { StorefrontPrimaryButton } from '../kit/storefront-primary-button.tsx';
import { StorefrontSection } from '../kit/storefront-section.tsx';
import { StorefrontTextButton } from '../kit/storefront-text-button.tsx';
import { bagUnits } from '../page/order-totals.ts';
import { CartLineRow } from './cart-line-row.tsx';
import type { DeliveryCartSheetProps } from './cart-sheet-props.ts';

export function BagStep({
  carrinho,
  enviandoPedido,
  onFechar,
  onRemoverItem,
  onMudarQuantidade,
}: DeliveryCartSheetProps) {
  // Removing the last line also leads here, so the sheet stays open and offers the way back to the
  // menu.
  if (carrinho.length === 0) {
    return (
      <div className="pt-12">
        <EmptyState
          icon={<ShoppingBag />}
          title="Sua sacola está vazia"
          description="Escolha seus produtos no cardápio."
        >
          <StorefrontPrimaryButton onClick={onFechar}>Ver cardápio</StorefrontPrimaryButton>
        </EmptyState>
      </div>
    );
  }
  return (
    <>
      <StorefrontSection>
        <ul aria-label="Itens da sacola" className="divide-y divide-line">
          {carrinho.map((line, index) => (
            <CartLineRow
              key={`${line.produto.id} ${index}`}
              line={line}
              isLocked={enviandoPedido}
              onRemover={() => onRemoverItem(index)}
              onMudarQuantidade={(delta) => onMudarQuantidade(index, delta)}
            />
          ))}
        </ul>
        <StorefrontTextButton onClick={onFechar}>
          <Plus className="size-4" />
          Adicionar mais itens
        </StorefrontTextButton>
      </StorefrontSection>
      <p className="px-4 py-2 text-xs text-ink-muted">A taxa de entrega e o cupom entram no próximo passo.</p>
    </>
  );
}

/**
 * The subtotal comes ready from the parent, in centavos, and isn't added up from the lines here.
 * While an order is being sent the button is disabled; while the account is being checked it shows
 * as loading.
 */
export function BagFooter({
  carrinho,
  subtotal,
  enviandoPedido,
  conferindoConta,
  onContinuar,
}: DeliveryCartSheetProps) {
  // Decides the wording too: 1 gives "1 item", 2 gives "2 itens".
  const units = bagUnits(carrinho);
  return (
    <>
      <p className="mb-3 flex items-baseline justify-between gap-3">
        <span className="text-ink-muted">
          Subtotal · {units} {units === 1 ? 'item' : 'itens'}
        </span>
        <span className="money text-base font-semibold">{formatCentavos(subtotal)}</span>
      </p>
      <StorefrontPrimaryButton desabilitado={enviandoPedido} carregando={conferindoConta} onClick={onContinuar}>
        Continuar
      </StorefrontPrimaryButton>
    </>
  );
}

/** Asks before it empties the bag. The question is forgotten with the step. */
export function EmptyBagAction({ onLimparSacola }: Pick<DeliveryCartSheetProps, 'onLimparSacola'>) {
  const [isAsking, setAsking] = useState(false);
  // The first press only opens the question. The bag is emptied by the second "Esvaziar", which
  // takes the place of this button.
  if (!isAsking) return <StorefrontTextButton onClick={() => setAsking(true)}>Esvaziar</StorefrontTextButton>;
  return (
    <>
      <StorefrontTextButton onClick={() => setAsking(false)}>Cancelar</StorefrontTextButton>
      <StorefrontTextButton
        perigo
        onClick={() => {
          // The question is closed as well, so that if this action stays on screen it starts again
          // from its first button.
          setAsking(false);
          onLimparSacola();
        }}
      >
        Esvaziar
      </StorefrontTextButton>
    </>
  );
}
