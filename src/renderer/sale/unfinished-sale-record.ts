import type { SaleInProgress } from './sale-in-progress.ts';

/** The sale in progress as the browser keeps it, one for each company. */
export interface PdvRascunho extends Omit<SaleInProgress, 'received' | 'paymentMethod' | 'isRestored'> {
  /** Whose it is. */
  userId: string | null;
  /** For the other tabs, in the moment in which it goes. */
  isSold?: true;
}

/** Begins the storage key of every unfinished sale; the company's id follows. */
export const RASCUNHO_KEYS = 'posRascunhoAtual:';

/** Whether a stored sale stays where `userId` begins a session, or nobody does. A PIX that was paid, or may still be, needs its sale. */
export function outlivesSession(stored: string | null, userId: string | null): boolean {
  try {
    const sale: Partial<PdvRascunho> | null = JSON.parse(stored ?? 'null');
    return Boolean(sale?.pixCharge || (userId && String(sale?.userId) === String(userId)));
  } catch {
    return false;
  }
}
