import { hhmmToMinutes, minutesToHhmm } from '../../data/time-of-day.ts';
import type { ColaboradorAgenda } from '../colaborador-agenda-record.ts';
import { type AgendaAppointment, type AgendaBusinessDay, minuteOfDay } from './agenda-appointment-rules.ts';
import { appointmentStatusRank } from './appointment-status-look.ts';

export const MINUTES_A_DAY = 24 * 60;
const USUAL_STEP = 15;

/** One member of staff; or, of appointments without one, a name. */
export interface AgendaColumn {
  id: string;
  nome: string;
  url_imagem_perfil: string;
  /** Null where the id is only a name. */
  colaborador_id: string | null;
}

/** The times of a day, top to bottom. */
export interface DaySlots {
  /** Minute of the day at which the first slot begins. */
  first: number;
  /** Minutes from one to the next. */
  step: number;
  /** hh:mm. */
  times: string[];
}

export interface PlacedCard {
  appointment: AgendaAppointment;
  row: number;
  rows: number;
  /** How many cards under it would be hidden if it began at the column's edge. */
  depth: number;
}

/** Where the arrow keys stop: a free slot, or the card that begins there. */
export interface GridStop {
  row: number;
  card?: string;
}

/** The starts of the slots from `start` up to `end`, both hh:mm. */
export function timeSlotsBetween(start = '07:00', end = '19:00', step = 15): string[] {
  const [first, last] = [hhmmToMinutes(start), hhmmToMinutes(end)];
  return Array.from({ length: Math.max(0, Math.ceil((last - first) / step)) }, (_, index) =>
    minutesToHhmm(first + index * step),
  );
}

/** The opening hours, with whole slots added up to appointments that begin outside them. */
export function daySlots(day: AgendaBusinessDay | null, appointments: readonly AgendaAppointment[]): DaySlots {
  const step = Number(day?.intervalo_minutos) > 0 ? Number(day?.intervalo_minutos) : USUAL_STEP;
  const opening = hhmmToMinutes(day?.abertura || '07:00');
  const stated = hhmmToMinutes(day?.fechamento || '19:00');
  const closing = stated <= opening ? MINUTES_A_DAY : stated;

  const spans = appointments.map(({ data, durationMinutes }) => {
    const start = minuteOfDay(data);
    return { start, end: start + Math.max(durationMinutes, 1) };
  });
  const earliest = Math.min(opening, ...spans.map(({ start }) => start));
  const slotsBefore = Math.min(Math.ceil((opening - earliest) / step), Math.floor(opening / step));
  const late = spans.filter(({ start }) => start >= closing).map(({ end }) => end);
  const first = opening - slotsBefore * step;
  const last = Math.min(Math.max(closing, ...late), MINUTES_A_DAY);
  return { first, step, times: timeSlotsBetween(minutesToHhmm(first), minutesToHhmm(last), step) };
}

export function slotRowHeight(step: number, isTouch: boolean): number {
  const [least, most, halfHour] = isTouch ? [30, 96, 60] : [28, 88, 56];
  return Math.max(least, Math.min(most, Math.round((halfHour * step) / 30)));
}

/** The given staff, then whoever else has an appointment on the day. */
export function columnsOf(
  staff: readonly Pick<ColaboradorAgenda, 'id' | 'nome' | 'url_imagem_perfil'>[],
  appointments: readonly AgendaAppointment[],
): AgendaColumn[] {
  const columns = new Map<string, AgendaColumn>(
    staff.map(({ id, nome, url_imagem_perfil }) => [id, { id, nome, url_imagem_perfil, colaborador_id: id }]),
  );
  for (const appointment of appointments) {
    const id = columnIdOf(appointment);
    if (columns.has(id)) continue;
    const { colaborador: nome, colaborador_id } = appointment;
    columns.set(id, { id, nome, url_imagem_perfil: '', colaborador_id: colaborador_id || null });
  }
  return [...columns.values()];
}

export function columnIdOf({ colaborador_id, colaborador }: AgendaAppointment): string {
  return colaborador_id || colaborador;
}

/** The cards of one column, in the order in which they are drawn: the last lies on top. */
export function placeCards(appointments: readonly AgendaAppointment[], { first, step, times }: DaySlots): PlacedCard[] {
  const placed: PlacedCard[] = [];
  for (const appointment of [...appointments].sort(byDrawing)) {
    const offset = minuteOfDay(appointment.data) - first;
    const row = Math.max(0, Math.floor(offset / step));
    const end = Math.ceil((offset + (appointment.durationMinutes || step)) / step);
    const rows = Math.max(1, Math.min(end, times.length) - row);
    const covered = placed.filter((card) => card.row < row + rows && row < card.row + card.rows);
    placed.push({ appointment, row, rows, depth: Math.max(-1, ...covered.map(({ depth }) => depth)) + 1 });
  }
  return placed;
}

/** A cancelled one lies under whoever has its time now, also when it begins later. */
function byDrawing(one: AgendaAppointment, other: AgendaAppointment): number {
  return (
    Number(takesTime(one)) - Number(takesTime(other)) ||
    one.data.getTime() - other.data.getTime() ||
    appointmentStatusRank(other.status) - appointmentStatusRank(one.status) ||
    (one.id < other.id ? -1 : 1)
  );
}

export function takesTime({ status }: AgendaAppointment): boolean {
  return appointmentStatusRank(status) <= appointmentStatusRank('concluido');
}

/** Down a column: each card where it begins, and each slot that no card keeps from being booked. */
export function gridStops(cards: readonly PlacedCard[], rows: number): GridStop[] {
  const taken = new Set<number>();
  for (const { appointment, row, rows: height } of cards) {
    if (!takesTime(appointment)) continue;
    for (let covered = row; covered < row + height; covered += 1) taken.add(covered);
  }
  return Array.from({ length: rows }, (_, row) => [
    ...cards.filter((card) => card.row === row).map(({ appointment }) => ({ row, card: appointment.id })),
    ...(taken.has(row) ? [] : [{ row }]),
  ]).flat();
}

/** A stretched card ends with a slot, no earlier than its first and before midnight. */
export function stretchedDuration(
  { data, durationMinutes }: Pick<AgendaAppointment, 'data' | 'durationMinutes'>,
  rowsMoved: number,
  step: number,
): number {
  const start = durationMinutes || step;
  const wanted = Math.max(step, Math.round((start + rowsMoved * step) / step) * step);
  const room = Math.floor((MINUTES_A_DAY - 1 - minuteOfDay(data)) / step) * step;
  return room < step ? start : Math.min(wanted, room);
}
