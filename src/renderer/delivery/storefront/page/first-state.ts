import { readDraft } from './checkout-draft.ts';
import { readBag } from './kept-bag.ts';
import type { StorefrontState } from './storefront-state.ts';
import { readUnpaidOrder } from './unpaid-order.ts';

/** A visit begins with this tab's bag and with what the device kept of the last checkout. */
export function firstState(slug: string): StorefrontState {
  return {
    ...readDraft(slug),
    cliente: null,
    sacola: readBag(slug),
    etapaSacola: 'carrinho',
    cupomAplicado: null,
    valorTroco: '',
    trocoDefinido: false,
    pedidoCriado: readUnpaidOrder(slug),
    acompanhamento: null,
    enviandoPedido: false,
    openSheets: new Set(),
    erroPedido: null,
  };
}
