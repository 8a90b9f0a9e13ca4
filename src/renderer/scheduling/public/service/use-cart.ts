import { useEffect, useState } from 'react';
import { localDay } from '../../../data/days.ts';
import { keptList } from '../../../shell/kept-list.ts';
import type { BookingEntry } from '../booking-slots.ts';

/**
 * What a customer is about to book, until they leave the page. Once it is loaded anew they find there what was sent without an answer:
 * their own booking may have taken that time by then, and they would book another.
 */
export function useCart(slug: string) {
  const [cart, setCart] = useState(() => {
    const today = localDay(new Date());
    return unansweredBookings(slug)
      .read()
      .filter(({ day }) => day >= today);
  });
  useEffect(() => {
    const kept = unansweredBookings(slug);
    kept.change(() => cart.filter(({ isUnanswered }) => isUnanswered));
    return () => kept.change(() => []);
  }, [slug, cart]);
  return [cart, setCart] as const;
}

function unansweredBookings(slug: string) {
  return keptList<BookingEntry>(() => `agendamento_publico_sem_resposta:${slug}`, 'sessionStorage');
}
