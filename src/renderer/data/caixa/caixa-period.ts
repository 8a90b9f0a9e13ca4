import { addDays, dayRange, nightEnd } from '../days.ts';
import { instantOf, type Period } from '../time-order.ts';
import type { MovimentoCaixaRow } from './caixa-scope.ts';

export interface CaixaPeriod extends Period {
  opening: MovimentoCaixaRow;
}

/** The time of a register's latest shift, or the part of it that a day shows. Its movements come oldest first. */
export function findCaixaPeriod(
  movimentos: readonly MovimentoCaixaRow[],
  day?: string | null,
  now: Date = new Date(),
): CaixaPeriod | null {
  const limit = day ? dayRange(day).end : now;
  const opening = movimentos.findLast(({ tipo, criado_em }) => tipo === 'abertura' && instantOf(criado_em) < +limit);
  if (!opening) return null;

  const opened = instantOf(opening.criado_em);
  const since = movimentos.slice(movimentos.indexOf(opening) + 1);
  const next = since.findIndex(({ tipo }) => tipo === 'abertura');
  // A station without a connection may have closed the register while the others went on with it, and closed it themselves.
  const closing = since.slice(0, next < 0 ? undefined : next).findLast(({ tipo }) => tipo === 'fechamento');
  const closed = closing ? instantOf(closing.criado_em) : Number.POSITIVE_INFINITY;
  if (!day) return { opening, start: new Date(opened), end: closing ? new Date(closed) : now };

  const begins = dayBegins(day, { opened, closed });
  if (closed <= begins) return null;
  const ends = dayBegins(addDays(day, 1), { opened, closed });
  return { opening, start: new Date(Math.max(opened, begins)), end: new Date(Math.min(closed, ends)) };
}

/**
 * When a day's part of a shift begins: at midnight, and on the day of its closing when the night is over, so that a shift closed
 * at night is whole on the evening's day.
 */
function dayBegins(day: string, { opened, closed }: { opened: number; closed: number }): number {
  const { start, end } = dayRange(day);
  const isClosingDay = opened < +start && closed >= +start && closed < +end;
  return isClosingDay ? +nightEnd(day) : +start;
}
