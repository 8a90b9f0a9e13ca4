import { noteNames } from '../../../src/renderer/sales/nota-fiscal-record.ts';
import type { Records } from '../../frame/records.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { TipoNota } from '../records/notas-fiscais.ts';
import type { Venda } from '../records/vendas.ts';
import { latestNote } from './issue-note.ts';

/** What an authorised note of these kinds says about a sale can't be changed. */
export function demandWithoutNotes(company: Records, { id }: Venda, kinds: readonly TipoNota[]): void {
  const issued = kinds.find((tipo) => latestNote(company, id, tipo)?.status === 'autorizada');
  if (issued) throw new Refusal(409, 'NOTA_AUTORIZADA', `Esta venda tem ${noteNames[issued]} autorizada.`);
}
