/** The value cut to a whole number, or the fallback when it does not read as a number. */
export function wholeNumber(value: unknown, fallback = 0): number {
  const whole = Math.trunc(Number(value));
  return Number.isFinite(whole) ? whole : fallback;
}

export function centavosFromReais(reais: unknown): number {
  return Math.round(Number(reais ?? 0) * 100) || 0;
}

/** An amount that may be given in centavos or, for want of those, in reais. */
export function amountInCentavos(centavos: unknown, reais: unknown): number {
  return wholeNumber(centavos ?? undefined, centavosFromReais(reais));
}

/** The code of a payment method: "Cartão-Crédito" and "cartão crédito" are one method. */
export function paymentMethodCode(method: unknown): string {
  return String(method ?? '')
    .toLowerCase()
    .trim()
    .replace(/[\s-]+/g, '_');
}
