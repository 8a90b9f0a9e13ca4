/** Codes are compared in this form: "Pagamento Misto" is "pagamento_misto". */
export function normalizePaymentCode(code: string | null | undefined): string {
  return (code ?? '').trim().toLowerCase().replace(/\s+/g, '_');
}

/** A credit sale and store credit go on a customer's account. */
export function needsCustomer(code: string): boolean {
  return ['prazo', 'pre_pago'].includes(normalizePaymentCode(code));
}
