/*
 * Refuses the cancelling of an NF-e once `isPastCancelling` finds its `criado_em` too far behind
 * `now`.
 */
import { isPastCancelling } from '../../../src/renderer/sales/cancelling-deadline-rules.ts';
import { refusedNote } from './refused-note.ts';

export function demandCancellable({ criado_em }: { criado_em: string }, now: string): void {
  if (isPastCancelling(new Date(criado_em), new Date(now))) {
    throw refusedNote('O prazo de 24 horas para cancelar a NF-e já passou.');
  }
}
