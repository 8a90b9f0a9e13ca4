import type { PendingPaymentAllocation } from '../../sales/receivables/payment/allocation.ts';
import { registerAllocation } from '../../sales/receivables/payment/pay-allocation.ts';
import type { Once } from '../../shell/form/retry-ids.ts';

/**
 * Registers payments one after the other, and stops at the first that fails. Its error is answered when others went
 * through before it, and thrown when none did: the same payments can be tried again then.
 */
export async function payInTurn(
  entries: readonly PendingPaymentAllocation[],
  metodo: string,
  once: Once,
): Promise<{ failure?: unknown }> {
  for (const [place, entry] of entries.entries()) {
    try {
      await registerAllocation(entry, metodo, once);
    } catch (failure) {
      if (place === 0) throw failure;
      return { failure };
    }
  }
  return {};
}
