/** What undoing or changing a sale takes: why, and the owner's password. */
export interface OwnerConsent {
  motivo: string;
  senha: string;
}

export const noConsent: OwnerConsent = { motivo: '', senha: '' };

/** The tax authority takes no shorter reason for cancelling a note. */
export const SHORTEST_REASON = 15;

export function reasonLength({ motivo }: OwnerConsent): number {
  return motivo.trim().length;
}

export function hasReason(consent: OwnerConsent): boolean {
  return reasonLength(consent) >= SHORTEST_REASON;
}

export function shortReasonText(consent: OwnerConsent): string {
  return `Mínimo ${SHORTEST_REASON} caracteres (${reasonLength(consent)}/${SHORTEST_REASON})`;
}
