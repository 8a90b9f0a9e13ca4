/** Codes are compared in this form: "Pagamento Misto" is "pagamento_misto". */
export function normalizePaymentCode(code: string | null | undefined): string {
  return (code ?? '').trim().toLowerCase().replace(/\s+/g, '_');
}

/** Charged through the payment gateway. */
export function isOnlinePayment(code: string): boolean {
  return ['pix_online', 'cartao_credito_online', 'cartao_debito_online'].includes(normalizePaymentCode(code));
}

/** A credit sale and store credit go on a customer's account. */
export function needsCustomer(code: string): boolean {
  return ['prazo', 'pre_pago'].includes(normalizePaymentCode(code));
}
