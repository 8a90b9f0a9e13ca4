import { isOnlinePayment } from '../../../data/payment-codes.ts';
import type { StorefrontPaymentMethod } from '../api/public-store-record.ts';
import { lowerText } from '../rules/delivery-text-rules.ts';
import { isOnlinePaymentMethod } from '../rules/payment-method-rules.ts';

export interface StorePaymentMethods {
  formasPagamento: readonly StorefrontPaymentMethod[];
  formasPagamentoApp?: readonly StorefrontPaymentMethod[];
  formasPagamentoEntrega?: readonly StorefrontPaymentMethod[];
}

export interface PaymentTerms {
  liberarPagamentoOnline: boolean;
  /** For the customer who is signed in. */
  permiteFiado: boolean;
}

/** What the customer can choose: paid now on the site, and paid as the order is handed over. */
export function offeredPaymentMethods(store: StorePaymentMethods, terms: PaymentTerms) {
  const { formasPagamento, formasPagamentoApp = [], formasPagamentoEntrega = [] } = store;
  const site = formasPagamentoApp.length
    ? formasPagamentoApp
    : formasPagamento.filter((forma) => isOnlineGatewayMethod(forma) || isOnAccountMethod(forma));
  return {
    site: terms.liberarPagamentoOnline ? site.filter((forma) => isOfferedOnSite(forma, terms)) : [],
    entrega: formasPagamentoEntrega.length
      ? formasPagamentoEntrega
      : formasPagamento.filter((forma) => !isPaidOnSite(forma) && !isOnAccountMethod(forma)),
  };
}

function isOfferedOnSite(forma: StorefrontPaymentMethod, { permiteFiado }: PaymentTerms): boolean {
  if (isOnAccountMethod(forma)) return permiteFiado;
  return forma.online_disponivel !== false || !isOnlinePaymentMethod(forma);
}

/** An online code without its gateway can't be paid anywhere: nobody takes it at the door. */
function isPaidOnSite(forma: StorefrontPaymentMethod): boolean {
  return isOnlinePayment(forma.codigo) || isOnlineGatewayMethod(forma);
}

function isOnlineGatewayMethod(forma: StorefrontPaymentMethod): boolean {
  const isReady = forma.usa_gateway === true && forma.ativo_online === true && forma.online_disponivel !== false;
  const saysOnline = [forma.nome, forma.descricao].some((text) => lowerText(text).includes('online'));
  return isReady && (isOnlinePayment(forma.codigo) || saysOnline);
}

/** Bought now and paid to the store later. */
function isOnAccountMethod({ codigo, nome }: StorefrontPaymentMethod): boolean {
  return lowerText(codigo) === 'prazo' || /fiado|prazo/.test(lowerText(nome));
}
