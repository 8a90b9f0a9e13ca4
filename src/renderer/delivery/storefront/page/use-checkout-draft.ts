import { useEffect } from 'react';
import { draftOf, forgetDraftPayment, writeDraft } from './checkout-draft.ts';
import type { Storefront } from './storefront-state.ts';

/** A guest finds the checkout as they left it; what belongs to an account stays off the device. */
export function useCheckoutDraft({ slug, store, state, read, change }: Storefront, isSessionChecked: boolean): void {
  const isPaidOnSite = store?.configuracoes.liberar_pagamento_online ?? false;
  useEffect(() => {
    if (!isPaidOnSite) forgetDraftPayment(slug);
  }, [slug, isPaidOnSite]);

  const isGuest = isSessionChecked && !state.cliente;
  // Compared as text: the state changes for many things that are no part of the draft.
  const draft = isGuest ? JSON.stringify(draftOf(state)) : '';
  useEffect(() => {
    if (draft) writeDraft(slug, draft);
  }, [slug, draft]);

  useEffect(() => {
    const { detalhesEndereco } = read();
    if (detalhesEndereco.estado || !store?.empresa.estado) return;
    const { estado, cidade } = store.empresa;
    change({ detalhesEndereco: { ...detalhesEndereco, estado, cidade: detalhesEndereco.cidade || cidade } });
  }, [store, read, change]);
}
