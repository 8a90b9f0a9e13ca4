import { newId } from '../../../data/new-id.ts';
import { isCash } from '../../../data/payment-codes.ts';
import type { NovoPagamentoParcial } from '../../comanda-fechamento-record.ts';

/** One payer's part, until it is registered. */
export interface PartialPaymentLine {
  id: string;
  participante: string;
  /** Empty until chosen. */
  metodo: string;
  valorCentavos: number | null;
  receivedCentavos: number | null;
}

export function emptyLine(): PartialPaymentLine {
  return { id: newId(), participante: '', metodo: '', valorCentavos: null, receivedCentavos: null };
}

/** Amounts typed by hand give way to equal shares. */
export function splitEvenly(lines: readonly PartialPaymentLine[], remainingCentavos: number): PartialPaymentLine[] {
  const shares = splitCentavosEqually(remainingCentavos, lines.length);
  return lines.map((line, position) => ({ ...line, valorCentavos: shares[position] ?? 0 }));
}

/** Shares that add up to the total; the first ones carry the odd centavos: 1000 in 3 is 334, 333, 333. */
export function splitCentavosEqually(total: number, shares: number): number[] {
  const share = Math.floor(total / shares);
  return Array.from({ length: Math.max(0, shares) }, (_, position) => share + (position < total % shares ? 1 : 0));
}

function sumOf(lines: readonly PartialPaymentLine[]): number {
  return lines.reduce((sum, { valorCentavos }) => sum + (valorCentavos ?? 0), 0);
}

/** The server lets shares that were rounded up pass the balance by this much. */
export const ROUNDING_CENTAVOS = 1;

/** Who pays now has a method. The others pay later. */
export function paysNow({ metodo }: PartialPaymentLine): boolean {
  return metodo !== '';
}

export function canRegister(lines: readonly PartialPaymentLine[], remainingCentavos: number): boolean {
  const paying = lines.filter(paysNow);
  return remainingCentavos > 0 && fits(paying, remainingCentavos) && paying.length > 0 && paying.every(isComplete);
}

/** Below 0 when the lines pass the balance. Whoever pays now may take of what the others were to pay. */
export function uncoveredBy(lines: readonly PartialPaymentLine[], remainingCentavos: number): number {
  const paying = lines.filter(paysNow);
  const counted = paying.length > 0 && !fits(lines, remainingCentavos) ? paying : lines;
  return remainingCentavos - sumOf(counted);
}

/** The lines of those who pay later: as they are, unless the balance has become too small for them. */
export function linesForLater(
  lines: readonly PartialPaymentLine[],
  remainingCentavos: number,
): readonly PartialPaymentLine[] {
  const later = lines.filter((line) => !paysNow(line));
  return fits(later, remainingCentavos) ? later : splitEvenly(later, remainingCentavos);
}

function fits(lines: readonly PartialPaymentLine[], remainingCentavos: number): boolean {
  return sumOf(lines) <= remainingCentavos + ROUNDING_CENTAVOS;
}

function isComplete({ metodo, valorCentavos, receivedCentavos }: PartialPaymentLine): boolean {
  if (!valorCentavos) return false;
  return !isCash(metodo) || (receivedCentavos ?? 0) >= valorCentavos;
}

export function pagamentoParcialOf(line: PartialPaymentLine): NovoPagamentoParcial {
  const { metodo, valorCentavos, receivedCentavos } = line;
  return {
    metodo,
    valor_centavos: valorCentavos ?? 0,
    recebido_centavos: (isCash(metodo) ? receivedCentavos : valorCentavos) ?? 0,
    participante: line.participante.trim() || undefined,
  };
}
