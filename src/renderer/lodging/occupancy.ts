import { parseDateValue } from '../data/dates.ts';
import { addDays, earliestDay, localDay, todayAfterNight } from '../data/days.ts';
import type { EstadiaAtiva, Reserva, ReservasPeriodo } from './hospedagem-record.ts';

export const LODGING_GRID_DAYS = 21;

/** Who has a room. */
export type Occupant = { kind: 'estadia'; estadia: EstadiaAtiva } | { kind: 'reserva'; reserva: Reserva };

/** A room's days from the first on; the day on which the guest leaves is free again. */
interface Span {
  first: string;
  end: string;
  occupant: Occupant;
}

/** Some days of a room with the same occupant. Each free day stands alone. */
export interface GridRun {
  first: string;
  days: number;
  occupant: Occupant | null;
}

/**
 * Each room's occupied spans. Stays come first, as they win over a reservation. A guest who hasn't left as planned still has
 * the room `today`.
 */
export function occupancyByRoom(
  { reservas = [], estadias_ativas = [] }: ReservasPeriodo,
  today: string,
): Map<string, Span[]> {
  const spans = new Map<string, Span[]>();
  const add = (quarto_id: string, span: Span) => spans.set(quarto_id, [...(spans.get(quarto_id) ?? []), span]);
  for (const estadia of estadias_ativas) {
    const { checkin_previsto, data_abertura, checkout_previsto } = estadia;
    // A guest may come before the planned day, or after midnight for the night that is running.
    const opened = parseDateValue(data_abertura);
    const first = earliestDay(dayKey(checkin_previsto), opened ? todayAfterNight(opened) : '');
    const planned = checkout_previsto ? dayKey(checkout_previsto) : FOREVER;
    const end = planned < today ? addDays(today, 1) : planned;
    add(estadia.quarto_id, { first, end, occupant: { kind: 'estadia', estadia } });
  }
  for (const reserva of reservas) {
    if (reserva.status !== 'confirmada') continue;
    const occupant: Occupant = { kind: 'reserva', reserva };
    add(reserva.quarto_id, { first: dayKey(reserva.data_entrada), end: dayKey(reserva.data_saida), occupant });
  }
  return spans;
}

export function dayOccupancy(spans: readonly Span[] = [], day: string): Occupant | null {
  return spans.find(({ first, end }) => first <= day && day < end)?.occupant ?? null;
}

export function gridRuns(spans: readonly Span[] | undefined, days: readonly string[]): GridRun[] {
  const runs: GridRun[] = [];
  for (const day of days) {
    const occupant = dayOccupancy(spans, day);
    const last = runs.at(-1);
    if (last && occupant && last.occupant === occupant) last.days += 1;
    else runs.push({ first: day, days: 1, occupant });
  }
  return runs;
}

export function gridDays(start: string): string[] {
  return Array.from({ length: LODGING_GRID_DAYS }, (_, index) => addDays(start, index));
}

/** The day on this device's calendar; empty for what can't be read. */
export function dayKey(time: string | null | undefined): string {
  const date = parseDateValue(time);
  return date ? localDay(date) : '';
}

const FOREVER = '9999-12-31';
