import { keepText, readKeptRecord } from '../../../data/browser-memory.ts';
import type { BookingEntry } from '../booking-slots.ts';

const storageKey = (slug: string) => `tolvarin_agendamento_publico:${slug}`;

export function readCart(slug: string): readonly BookingEntry[] {
  const kept = readKeptRecord('sessionStorage', storageKey(slug));
  return Array.isArray(kept) ? kept : [];
}

/** Over a reload, with the ids by which the server knows a booking that comes again. Whoever leaves the page drops it. */
export function keepCart(slug: string, cart: readonly BookingEntry[]): () => void {
  keepText('sessionStorage', storageKey(slug), cart.length > 0 ? JSON.stringify(cart) : '');
  return () => keepText('sessionStorage', storageKey(slug), '');
}
