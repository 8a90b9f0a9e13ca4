import { type NoteKind, noteNames } from '../nota-fiscal-record.ts';

/** What a refund leaves to be done about the sale's notes: it cancels none. Only goods have a return note. */
export function notesThatStay(authorized: readonly NoteKind[]): string | null {
  if (authorized.length === 0) return null;
  const names = authorized.map((kind) => noteNames[kind]);
  const [subject, them] =
    authorized.length === 1 ? [`A ${names[0]} continua`, 'la'] : [`As notas ${names.join(' e ')} continuam`, 'las'];
  const hasGoods = authorized.some((kind) => kind !== 'nfse');
  const afterDeadline = hasGoods ? '; fora do prazo, emita a nota de devolução em Relatórios, Fiscal' : '';
  return `${subject} valendo. Para cancelá-${them} também, use "Cancelar venda"${afterDeadline}.`;
}
