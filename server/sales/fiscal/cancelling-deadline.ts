import { refusedNote } from './refused-note.ts';

/** The tax authority lets an NF-e be cancelled for a day after it was authorised. */
export function demandCancellable(nota: { criado_em: string }, now: string): void {
  if (isPastCancelling(nota, now)) throw refusedNote('O prazo de 24 horas para cancelar a NF-e já passou.');
}

export function isPastCancelling({ criado_em }: { criado_em: string }, now: string): boolean {
  return Date.parse(now) - Date.parse(criado_em) > DAY;
}

const DAY = 24 * 60 * 60 * 1000;
