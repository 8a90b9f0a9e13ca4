import type { PublicDeliveryStore } from '../api/public-store-record.ts';
import type { StorefrontState } from '../page/storefront-state.ts';
import { STORE_CREDIT_METHOD_ID } from '../rules/payment-method-rules.ts';
import { offeredPaymentMethods } from './offered-payment-methods.ts';

/** The store may have stopped offering a method since it was chosen. */
export function isPaymentOffered(
  { dadosCliente: { formaPagamentoId }, cliente }: Pick<StorefrontState, 'dadosCliente' | 'cliente'>,
  store: PublicDeliveryStore,
): boolean {
  const { liberar_pagamento_online: liberarPagamentoOnline } = store.configuracoes;
  if (formaPagamentoId === STORE_CREDIT_METHOD_ID) return liberarPagamentoOnline && cliente !== null;

  const hasMethod = ({ id }: { id: string }) => id === formaPagamentoId;
  const { site, entrega } = offeredPaymentMethods(paymentMethodsOf(store), {
    liberarPagamentoOnline,
    permiteFiado: cliente?.permitir_fiado_links_publicos ?? false,
  });
  return store.formas_pagamento.some(hasMethod) && [...site, ...entrega].some(hasMethod);
}

export function paymentMethodsOf(store: PublicDeliveryStore) {
  return {
    formasPagamento: store.formas_pagamento,
    formasPagamentoApp: store.formas_pagamento_app,
    formasPagamentoEntrega: store.formas_pagamento_entrega,
  };
}
