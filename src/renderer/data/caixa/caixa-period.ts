import { dayRange } from '../days.ts';
import { instantOf, type Period } from '../time-order.ts';
import type { MovimentoCaixaRow } from './caixa-scope.ts';

export interface CaixaPeriod extends Period {
  opening: MovimentoCaixaRow;
}

/** The time of a register's latest shift, or the part of it that lies on a day. Its movements come oldest first. */
export function findCaixaPeriod(
  movimentos: readonly MovimentoCaixaRow[],
  day?: string | null,
  now: Date = new Date(),
): CaixaPeriod | null {
  const range = day ? dayRange(day) : null;
  const limit = range?.end ?? now;
  const opening = movimentos.findLast(({ tipo, criado_em }) => tipo === 'abertura' && instantOf(criado_em) < +limit);
  if (!opening) return null;

  const opened = instantOf(opening.criado_em);
  const since = movimentos.slice(movimentos.indexOf(opening) + 1);
  const next = since.findIndex(({ tipo }) => tipo === 'abertura');
  // A station without a connection may have closed the register while the others went on with it, and closed it themselves.
  const closing = since.slice(0, next < 0 ? undefined : next).findLast(({ tipo }) => tipo === 'fechamento');
  const closed = closing ? instantOf(closing.criado_em) : Number.POSITIVE_INFINITY;
  if (!range) return { opening, start: new Date(opened), end: closing ? new Date(closed) : now };
  if (closed <= +range.start) return null;
  return {
    opening,
    start: new Date(Math.max(opened, +range.start)),
    end: new Date(Math.min(closed, +range.end)),
  };
}
