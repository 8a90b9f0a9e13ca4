import { useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { savedCardsQuery } from '../api/delivery-customer.ts';
import { cardDataOf, emptyCard, type TypedCard } from './typed-card.ts';
import type { Checkout, OpenStorefront } from './use-checkout.ts';

/** A card of the account, or a new one that is kept there when the customer wants it. */
export function useCardPayment({ slug, store, state, read, change, closeSheet }: OpenStorefront, checkout: Checkout) {
  const { liberar_pagamento_online, cartao_online_ativo } = store.configuracoes;
  const customerId = state.cliente?.id;
  const mayHaveCards = Boolean(customerId && liberar_pagamento_online && cartao_online_ativo);
  const { data, isLoading } = useQuery({ ...savedCardsQuery(slug, customerId), enabled: mayHaveCards });
  const savedCards = (mayHaveCards && data) || [];

  const [choice, setChoice] = useState(firstChoice);
  const [typed, setTyped] = useState(emptyCard);
  const isOpen = state.openSheets.has('card');
  useEffect(() => {
    if (isOpen) return;
    setTyped(emptyCard);
    setChoice(({ savedCardId }) => ({ ...firstChoice, savedCardId }));
  }, [isOpen]);

  const savedCard = savedCards.find(({ id }) => id === choice.savedCardId) ?? savedCards[0];
  const usesNewCard = choice.wantsNewCard || !savedCard;

  return {
    savedCards,
    isLoading,
    savedCardId: usesNewCard ? '' : savedCard.id,
    usesNewCard,
    typed,
    keepsCard: choice.keepsCard,
    canKeepCard: Boolean(customerId) && usesNewCard,
    chooseSavedCard: (savedCardId: string) => setChoice({ ...choice, savedCardId, wantsNewCard: false }),
    chooseNewCard: () => setChoice({ ...choice, savedCardId: '', wantsNewCard: true }),
    keepCard: (keepsCard: boolean) => setChoice({ ...choice, keepsCard }),
    /** Saved cards that arrive late don't take the fields away any more. */
    type(changes: Partial<TypedCard>) {
      setTyped((card) => ({ ...card, ...changes }));
      setChoice({ ...choice, wantsNewCard: true });
    },
    pay() {
      if (!usesNewCard) return checkout.submitOrder({ savedCardId: savedCard.id });
      const card = cardDataOf(typed);
      if (card) return checkout.submitOrder({ card, saveCard: choice.keepsCard });
      change({ erroPedido: incompleteCard });
    },
    /** While the order is being sent its card may still be declined, and is corrected here. */
    leave() {
      if (!read().enviandoPedido) closeSheet('card');
    },
  };
}

const firstChoice = { savedCardId: '', wantsNewCard: false, keepsCard: true };

const incompleteCard = {
  title: 'Dados do cartao incompletos',
  description: 'Preencha os dados do cartao para continuar.',
};
