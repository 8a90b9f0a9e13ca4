import { addDays } from '../../data/days.ts';
import { hhmmToMinutes, minutesToHhmm } from '../../data/time-of-day.ts';
import type { HorariosOcupados, ProfissionalPublico, ServicoPublico } from './public-booking-record.ts';

/** One booking that a customer has put together. */
export interface BookingEntry {
  /** Goes along with every try to book it. */
  id: string;
  servico: ServicoPublico;
  colaborador: ProfissionalPublico;
  /** yyyy-mm-dd. */
  day: string;
  /** hh:mm. */
  hora: string;
  /** It was sent, and the server may have booked it. */
  isUnanswered?: boolean;
}

type Slot = Pick<BookingEntry, 'servico' | 'colaborador' | 'day' | 'hora'>;

/** In minutes. A service for which none is set takes half an hour. */
export function bookingMinutes({ tempo_estimado_minutos }: ServicoPublico): number {
  return Math.max(1, tempo_estimado_minutos || 30);
}

export function bookingEnd({ servico, hora }: Pick<BookingEntry, 'servico' | 'hora'>): string {
  return minutesToHhmm(hhmmToMinutes(hora) + bookingMinutes(servico));
}

/** Bookings of which one ends as the other starts don't overlap. */
export function bookingSlotsOverlap(one: Slot, other: Slot): boolean {
  if (one.colaborador.id !== other.colaborador.id || one.day !== other.day) return false;
  const [start, otherStart] = [hhmmToMinutes(one.hora), hhmmToMinutes(other.hora)];
  return start < otherStart + bookingMinutes(other.servico) && otherStart < start + bookingMinutes(one.servico);
}

/** The times at which a service can start with a professional on a day, besides what is in the cart already. */
export function listFreeBookingSlots(
  wanted: Omit<Slot, 'hora'>,
  times: HorariosOcupados,
  cart: readonly BookingEntry[],
  now: { day: string; hora: string },
): string[] {
  const { abertura_hora, fechamento_hora, horarios_ocupados } = times;
  const step = Number(times.intervalo_minutos);
  if (times.dia_indisponivel || !(step > 0) || !isTime(abertura_hora) || !isTime(fechamento_hora)) return [];

  const closing = hhmmToMinutes(fechamento_hora);
  const minutes = bookingMinutes(wanted.servico);
  const taken = (horarios_ocupados ?? []).flatMap((time) => (time ? [hhmmToMinutes(time)] : []));
  const passed = wanted.day === now.day ? hhmmToMinutes(now.hora) : -1;

  const free: string[] = [];
  for (let start = hhmmToMinutes(abertura_hora); start + minutes <= closing; start += step) {
    const hora = minutesToHhmm(start);
    const isTaken = taken.some((time) => start <= time && time < start + minutes);
    const isInCart = cart.some((entry) => bookingSlotsOverlap({ ...wanted, hora }, entry));
    if (start > passed && !isTaken && !isInCart) free.push(hora);
  }
  return free;
}

/** From Monday to Sunday, without the days that have passed. */
export function weekDays(anchor: string, today: string): string[] {
  const monday = mondayOf(anchor);
  return [0, 1, 2, 3, 4, 5, 6].map((place) => addDays(monday, place)).filter((day) => day >= today);
}

function mondayOf(day: string): string {
  const weekday = new Date(`${day}T00:00Z`).getUTCDay();
  return addDays(day, -((weekday + 6) % 7));
}

function isTime(text: string | null | undefined): text is string {
  return /^\d{1,2}:\d/.test(text ?? '');
}
