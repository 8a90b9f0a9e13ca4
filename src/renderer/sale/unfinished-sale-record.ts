import type { SaleInProgress } from './sale-in-progress.ts';
import type { QueuedCode } from './search/code-queue.ts';

/** The sale in progress as the browser keeps it, one for each company. */
export interface PdvRascunho extends Omit<SaleInProgress, 'received' | 'paymentMethod' | 'isRestored'> {
  /** Whose it is. */
  userId: string | null;
  /** Those that still wait for their product. */
  codes?: readonly QueuedCode[];
  /** For the other tabs, in the moment in which it goes. */
  isSold?: true;
}

/** Begins the storage key of every unfinished sale; the company's id follows. */
export const RASCUNHO_KEYS = 'posRascunhoAtual:';

/**
 * Whether a stored sale stays when `userId` logs out, who cancels only their own: who goes on after somebody else's expired login
 * finds that sale on the counter. A PIX that was paid, or may still be, needs its sale.
 */
export function outlivesLogout(stored: string | null, userId: string | null): boolean {
  try {
    const sale: Partial<PdvRascunho> | null = JSON.parse(stored ?? 'null');
    return Boolean(sale?.pixCharge || (sale?.userId && String(sale.userId) !== String(userId)));
  } catch {
    return false;
  }
}
