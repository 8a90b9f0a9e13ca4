import { keepText, readKeptRecord } from '../../../data/browser-memory.ts';
import { localDay } from '../../../data/days.ts';
import { newId } from '../../../data/new-id.ts';
import { dayDate, shortDay } from '../booking-dates.ts';
import type { BookingEntry } from '../booking-slots.ts';
import { shortStartText } from '../my-appointments/customer-appointment.ts';
import type { AgendamentoCliente } from '../public-booking-record.ts';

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

/** A choice whose booking was cancelled is a new one: under its old id the server would take it for made. */
export function renewChoice(slug: string, cancelled: AgendamentoCliente): void {
  const wasBooked = ({ day, hora }: BookingEntry) =>
    `${shortDay(dayDate(day))} às ${hora}` === shortStartText(cancelled);
  const renewed = (entry: BookingEntry) => ({ ...entry, id: newId(), isInDoubt: false });
  keepCart(
    slug,
    readCart(slug).map((entry) => (wasBooked(entry) ? renewed(entry) : entry)),
  );
}
