import { getCompanyId } from '../../../data/session/session.ts';
import { keptList } from '../../../shell/kept-list.ts';
import type { KeptPixCharge } from './cobranca-pix-record.ts';

/**
 * PIX Online charges with what they are paid for. Each stays on this device, in its company, until its payment is booked or
 * given up, past reloads and logins.
 */
export function keptPixCharges<Kept extends { charge: KeptPixCharge }>(name: string) {
  const charges = keptList<Kept>(() => `${name}:${getCompanyId()}`);
  const without = (all: readonly Kept[], kept: Kept) => all.filter((other) => idOf(other) !== idOf(kept));
  return {
    keep: (kept: Kept) => charges.change((all) => [...without(all, kept), kept]),
    /** Answers whether it was still kept. Several tabs may book one charge, and the first alone goes on from there. */
    forget(kept: Kept): boolean {
      const all = charges.read();
      charges.change((current) => without(current, kept));
      return without(all, kept).length < all.length;
    },
    /** As it is kept by now. */
    latest: (kept: Kept) => charges.read().find((other) => idOf(other) === idOf(kept)) ?? kept,
    /** The one that waits longest comes first. */
    useAll: charges.useItems,
  };
}

function idOf({ charge }: { charge: KeptPixCharge }): string {
  return charge.created.gateway_payment_id;
}
