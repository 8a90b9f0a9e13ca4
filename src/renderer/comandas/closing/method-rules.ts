import { isOnlinePayment, needsCustomer, normalizePaymentCode } from '../../sale/payment/payment-code.ts';

export const isCash = (code: string) => normalizePaymentCode(code) === 'dinheiro';

export const isOnCredit = (code: string) => normalizePaymentCode(code) === 'prazo';

/** The method that stands for several payment lines. */
export const isMixed = (code: string) => normalizePaymentCode(code) === 'pagamento_misto';

export const isPixOnline = (code: string) => normalizePaymentCode(code) === 'pix_online';

export const namesCustomer = (code: string) => needsCustomer(code) || isOnlinePayment(code);

export const servesMixedLine = (code: string) => !isMixed(code) && !isOnlinePayment(code);

export const servesPartialPayment = (code: string) => !isMixed(code) && !namesCustomer(code);
