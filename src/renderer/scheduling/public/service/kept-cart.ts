import { keepText, readKeptRecord } from '../../../data/browser-memory.ts';
import { localDay } from '../../../data/days.ts';
import type { BookingEntry } from '../booking-slots.ts';

const storageKey = (slug: string) => `tolvarin_agendamento_publico:${slug}`;

/** A phone's tab may stay open for days: what was chosen for one that has passed is dropped. */
export function readCart(slug: string): readonly BookingEntry[] {
  const kept = readKeptRecord('sessionStorage', storageKey(slug));
  const cart: readonly BookingEntry[] = Array.isArray(kept) ? kept : [];
  const today = localDay(new Date());
  return cart.filter(({ day }) => day >= today);
}

/** For another service, and over a reload, with the ids by which the server knows a booking that comes again. */
export function keepCart(slug: string, cart: readonly BookingEntry[]): void {
  keepText('sessionStorage', storageKey(slug), cart.length > 0 ? JSON.stringify(cart) : '');
}
