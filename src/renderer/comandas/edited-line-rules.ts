import { finiteNumber } from '../data/numbers.ts';
import { oldestFirst } from '../data/time-order.ts';
import { isPreparationOpen, type PreparationItem } from './preparo-record.ts';

interface LineEdit {
  /** The line's quantities. */
  before: unknown;
  after: unknown;
  /** What the station reads under it by now. */
  observacoes: string | null;
}

/** How many units of work a quantity makes. Half a portion is one too. */
export function unitCount(quantidade: unknown): number {
  return Math.max(1, Math.round(finiteNumber(quantidade, 1)));
}

/**
 * What an edited line changes at its station. Units that nobody has begun leave when fewer are wanted, the latest first; the
 * others that are still on the board get the new notes. `added` counts the units to order anew.
 */
export function editedUnits<Unit extends Omit<PreparationItem, 'empresa_id'>>(units: readonly Unit[], edit: LineEdit) {
  const [before, wanted] = [unitCount(edit.before), unitCount(edit.after)];
  const live = units.filter(({ status_preparo }) => status_preparo !== 'cancelado');
  const waiting = live.filter(({ status_preparo }) => status_preparo === 'pendente');
  const tooMany = wanted < before ? Math.max(0, live.length - wanted) : 0;
  const leaving = oldestFirst(waiting, ({ solicitado_em }) => solicitado_em).slice(
    Math.max(0, waiting.length - tooMany),
  );

  const staying = live.filter((unit) => !leaving.includes(unit));
  const ofOneOrder = (order: unknown) => staying.filter(({ lote_pedido_id }) => lote_pedido_id === order).length;
  const changed = staying
    .filter(({ status_preparo }) => isPreparationOpen(status_preparo))
    .map((unit) => ({
      ...unit,
      observacoes: edit.observacoes,
      // Its ticket waits for so many.
      ...(leaving.length > 0 && { quantidade_original: ofOneOrder(unit.lote_pedido_id) }),
    }));
  return { leaving, changed, added: Math.max(0, wanted - Math.max(before, live.length)) };
}
