/** Charged through the payment gateway. */
const ONLINE_PAYMENT_CODES: readonly string[] = ['pix_online', 'cartao_credito_online', 'cartao_debito_online'];

/** Codes are compared in this form: "Pagamento Misto" is "pagamento_misto". */
export function normalizePaymentCode(code: string | null | undefined): string {
  return (code ?? '').trim().toLowerCase().replace(/\s+/g, '_');
}

export const isCash = (code: string | null | undefined) => normalizePaymentCode(code) === 'dinheiro';

export const isOnCredit = (code: string | null | undefined) => normalizePaymentCode(code) === 'prazo';

/** The method that stands for several payment lines. */
export const isMixed = (code: string | null | undefined) => normalizePaymentCode(code) === 'pagamento_misto';

export const isPixOnline = (code: string | null | undefined) => normalizePaymentCode(code) === 'pix_online';

export const isOnlinePayment = (code: string | null | undefined) =>
  ONLINE_PAYMENT_CODES.includes(normalizePaymentCode(code));

/** The gateway only charges a sale as a whole. */
export const canBeInMixed = (code: string) => !isMixed(code) && !isOnlinePayment(code);

/** Its customer types the card on the delivery page. Nothing charges one at the shop. */
export const isOnlineCard = (code: string | null | undefined) => isOnlinePayment(code) && !isPixOnline(code);

/** A credit sale and store credit go on a customer's account. */
export const needsCustomer = (code: string | null | undefined) =>
  ['prazo', 'pre_pago'].includes(normalizePaymentCode(code));
