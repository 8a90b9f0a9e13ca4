import { isOnlineCard, isPixOnline } from '../../../data/payment-codes.ts';
import type { StorefrontPaymentMethod } from '../api/public-store-record.ts';
import { lowerText } from '../rules/delivery-text-rules.ts';
import { isOnlinePaymentMethod, STORE_CREDIT_METHOD_ID } from '../rules/payment-method-rules.ts';

/** How the customer pays, and what that asks of the order. */
export interface ChosenPayment {
  /** None for the store credit, and before a choice. */
  forma: StorefrontPaymentMethod | undefined;
  isStoreCredit: boolean;
  /** Change may be wanted. */
  isCash: boolean;
  /** Paid on the site, which needs a CPF or CNPJ. */
  isOnline: boolean;
  /** The card is typed or chosen before the order goes out. */
  isOnlineCard: boolean;
  isOnlinePix: boolean;
}

export function chosenPayment(
  formaPagamentoId: string,
  formasPagamento: readonly StorefrontPaymentMethod[],
): ChosenPayment {
  const isStoreCredit = formaPagamentoId === STORE_CREDIT_METHOD_ID;
  const forma = isStoreCredit ? undefined : formasPagamento.find(({ id }) => id === formaPagamentoId);
  return {
    forma,
    isStoreCredit,
    isCash: lowerText(forma?.nome).includes('dinheiro'),
    isOnline: isOnlinePaymentMethod(forma),
    isOnlineCard: isOnlineCard(forma?.codigo),
    isOnlinePix: isPixOnline(forma?.codigo),
  };
}
