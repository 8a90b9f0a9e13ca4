import { isPastCancelling } from '../../../src/renderer/sales/cancelling-deadline-rules.ts';
import { noteNames } from '../../../src/renderer/sales/nota-fiscal-record.ts';
import type { Records } from '../../frame/records.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { LoggedInCall } from '../../frame/resource.ts';
import { notasFiscais, type TipoNota } from '../records/notas-fiscais.ts';
import type { Venda } from '../records/vendas.ts';
import { latestNote } from './issue-note.ts';

/** What an authorised note of these kinds says about a sale can't be changed. */
export function demandWithoutNotes(
  company: Records,
  { id }: Venda,
  kinds: readonly TipoNota[],
  ...wayOut: string[]
): void {
  const issued = kinds.find((tipo) => latestNote(company, id, tipo)?.status === 'autorizada');
  if (!issued) return;
  throw new Refusal(409, 'NOTA_AUTORIZADA', [`Esta venda tem ${noteNames[issued]} autorizada.`, ...wayOut].join(' '));
}

/** Whoever undoes what a sale has billed would leave its notes valid. The sale search cancels them, too. */
export function demandNotesCancelled(call: Now, venda: Venda): void {
  const sale = `a venda #${venda.numero_venda} em Busca de Vendas`;
  const wayOut = hasLateNfe(call, venda)
    ? `Passaram as 24 horas para cancelá-la: cancele antes ${sale}.`
    : `Cancele antes ${sale}: a nota é cancelada com ela.`;
  demandWithoutNotes(call.company, venda, ['nfe', 'nfce', 'nfse'], wayOut);
}

/**
 * An NF-e past its deadline stays valid, and keeps nobody from undoing its sale with what it has billed; the other notes go with
 * the sale. Answers whether one stays: only a return note makes up for that.
 */
export function clearNotes(call: Now, venda: Venda): boolean {
  const { company } = call;
  const keepsNfe = hasLateNfe(call, venda);
  if (!keepsNfe) demandNotesCancelled(call, venda);
  const motivo_cancelamento = `Cancelamento da venda #${venda.numero_venda}`;
  for (const tipo of ['nfce', 'nfse'] as const) {
    const nota = latestNote(company, venda.id, tipo);
    if (nota?.status === 'autorizada')
      company.update(notasFiscais, nota.id, { status: 'cancelada', motivo_cancelamento });
  }
  return keepsNfe;
}

type Now = Pick<LoggedInCall, 'company' | 'now'>;

export function hasLateNfe({ company, now }: Now, { id }: Venda): boolean {
  const nfe = latestNote(company, id, 'nfe');
  return nfe?.status === 'autorizada' && isPastCancelling(new Date(nfe.criado_em), new Date(now));
}
