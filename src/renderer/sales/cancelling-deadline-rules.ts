import { parseDateBr } from '../data/dates.ts';
import { authorizedXmlText, type NotaFiscalVenda } from './nota-fiscal-record.ts';

/** The tax authority lets an NF-e be cancelled for a day after it was issued. */
export function isPastCancelling(issued: Date, now = new Date()): boolean {
  return now.getTime() - issued.getTime() > DAY;
}

/** A sale's NF-e outlives it then. Of one that doesn't tell its time, the tax authority decides. */
export function isLateNfe(nfe: Pick<NotaFiscalVenda, 'xml_autorizado'> | null | undefined, now?: Date): boolean {
  return Boolean(nfe && isPastCancelling(parseDateBr(authorizedXmlText(nfe, 'dhEmi')), now));
}

export const RETURN_NOTE_NEEDED = 'A NF-e continua valendo: emita a nota de devolução em Relatórios, Fiscal.';

const DAY = 24 * 60 * 60 * 1000;
