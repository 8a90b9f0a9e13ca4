import { refusedNote } from './refused-note.ts';

/** The tax authority lets an NF-e be cancelled for a day after it was authorised. */
export function demandCancellable({ criado_em }: { criado_em: string }, now: string): void {
  if (Date.parse(now) - Date.parse(criado_em) <= DAY) return;
  throw refusedNote('O prazo de 24 horas para cancelar a NF-e já passou.');
}

const DAY = 24 * 60 * 60 * 1000;
