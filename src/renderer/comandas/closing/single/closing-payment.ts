import type { Cliente } from '../../../customers/cliente-record.ts';
import { isCash, isMixed, isOnCredit } from '../../../data/payment-codes.ts';
import type { ComandaPagamento } from '../../comanda-fechamento-record.ts';
import { namesCustomer } from '../method-rules.ts';

/** One method and what goes with it. Cash and customer stay when the method changes, and count only where it asks for them. */
export interface Tender {
  /** Empty until chosen. */
  metodo: string;
  receivedCentavos: number | null;
  cliente: Cliente | null;
}

export const noTender: Tender = { metodo: '', receivedCentavos: null, cliente: null };

export interface PaymentLine extends Tender {
  valorCentavos: number;
}

/** How the close is paid: by one method, or by the lines of a mixed payment. */
export interface ClosingPayment extends Tender {
  mixedLines: readonly (PaymentLine & { id: string })[];
}

export function linesOf(payment: ClosingPayment, dueCentavos: number): readonly PaymentLine[] {
  return isMixed(payment.metodo) ? payment.mixedLines : [{ ...payment, valorCentavos: dueCentavos }];
}

export function paysExactly(lines: readonly PaymentLine[], dueCentavos: number): boolean {
  return lines.length > 0 && lines.every(isComplete) && uncovered(lines, dueCentavos) === 0;
}

export function isComplete({ metodo, valorCentavos, receivedCentavos, cliente }: PaymentLine): boolean {
  if (isCash(metodo)) return receivedCentavos !== null && receivedCentavos >= valorCentavos;
  return metodo !== '' && (cliente !== null || !namesCustomer(metodo));
}

/** Below 0 when the lines exceed what is due. */
export function uncovered(lines: readonly PaymentLine[], dueCentavos: number): number {
  return lines.reduce((rest, { valorCentavos }) => rest - valorCentavos, dueCentavos);
}

/** An empty amount takes all that remains, and none takes more. */
export function nextLineCentavos(typedCentavos: number | null, remainingCentavos: number): number {
  return Math.min(typedCentavos || remainingCentavos, remainingCentavos);
}

export function changeOf({ metodo, valorCentavos, receivedCentavos }: PaymentLine): number {
  return isCash(metodo) ? Math.max(0, (receivedCentavos ?? 0) - valorCentavos) : 0;
}

/** Who pays by credit, or will owe it. */
export function payerOf({ metodo, cliente }: Tender): string | null {
  return cliente && namesCustomer(metodo) ? cliente.nome : null;
}

export function pagamentoOf(line: PaymentLine): ComandaPagamento {
  const { metodo, valorCentavos, cliente } = line;
  return {
    metodo,
    valor_centavos: valorCentavos,
    recebido_centavos: valorCentavos + changeOf(line),
    status: isOnCredit(metodo) ? 'pendente' : 'aprovado',
    ...(cliente && namesCustomer(metodo) && { cliente_id: cliente.id }),
  };
}

/** Those who will owe something, each once. */
export function debtorsOf(lines: readonly PaymentLine[]): Cliente[] {
  const debtors = lines.flatMap(({ metodo, cliente }) => (cliente && isOnCredit(metodo) ? [cliente] : []));
  return [...new Map(debtors.map((cliente) => [cliente.id, cliente])).values()];
}
