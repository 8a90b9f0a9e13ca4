import { useEffect } from 'react';
import { draftOf, forgetDraftPayment, writeDraft } from './checkout-draft.ts';
import type { Storefront } from './storefront-state.ts';

/** A guest finds the checkout as they left it. It ends with a sign-in, and what belongs to an account stays off the device. */
export function useCheckoutDraft({ slug, store, state, read, change }: Storefront, isSessionChecked: boolean): void {
  const isPaidOnSite = store?.configuracoes.liberar_pagamento_online ?? false;
  useEffect(() => {
    if (!isPaidOnSite) forgetDraftPayment(slug);
  }, [slug, isPaidOnSite]);

  // Compared as text: the state changes for many things that are no part of the draft.
  const draft = state.cliente ? '' : JSON.stringify(draftOf(state));
  useEffect(() => {
    if (isSessionChecked) writeDraft(slug, draft);
  }, [slug, draft, isSessionChecked]);

  useEffect(() => {
    const { detalhesEndereco } = read();
    if (detalhesEndereco.estado || !store?.empresa.estado) return;
    const { estado, cidade } = store.empresa;
    change({ detalhesEndereco: { ...detalhesEndereco, estado, cidade: detalhesEndereco.cidade || cidade } });
  }, [store, read, change]);
}
