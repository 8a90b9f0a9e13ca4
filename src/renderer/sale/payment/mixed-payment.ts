import { isCash, isOnCredit, needsCustomer, normalizePaymentCode } from '../../data/payment-codes.ts';
import type { PagamentoVenda } from '../venda-payload-record.ts';
import { type AmountDue, INSUFFICIENT_BALANCE } from './amount-due.ts';
import { type InstallmentPlan, installmentsOf, isPlanComplete } from './installments.ts';

/** The total split over several methods. */
export interface MixedPayment extends AmountDue {
  lines: readonly PaymentLine[];
}

export interface PaymentLine {
  metodo: string;
  /** As entered; of cash, what the customer handed over. */
  centavos: number;
  prazo_pagamento?: string;
}

/** A line as it counts against the total of the moment. */
export interface SettledLine extends PaymentLine {
  amountCentavos: number;
  changeCentavos: number;
}

/** Cash pays what the other lines leave, in the order in which it was entered; the rest of it is change. */
export function settleLines({ lines, totalCentavos }: MixedPayment): SettledLine[] {
  let open = Math.max(0, totalCentavos - sumOf(lines.filter((line) => !isCash(line.metodo))));
  return lines.map((line) => {
    const amountCentavos = isCash(line.metodo) ? Math.min(line.centavos, open) : line.centavos;
    if (isCash(line.metodo)) open -= amountCentavos;
    return { ...line, amountCentavos, changeCentavos: line.centavos - amountCentavos };
  });
}

export function mixedSums(payment: MixedPayment) {
  const settled = settleLines(payment);
  const paidCentavos = settled.reduce((sum, line) => sum + line.amountCentavos, 0);
  return {
    paidCentavos,
    remainingCentavos: Math.max(0, payment.totalCentavos - paidCentavos),
    changeCentavos: settled.reduce((sum, line) => sum + line.changeCentavos, 0),
  };
}

/** What a new line begins with: all that is open, of store credit as much of it as is there. */
export function offeredCentavos(payment: MixedPayment, metodo: string): number {
  const { remainingCentavos } = mixedSums(payment);
  const left = payment.balanceCentavos - spentCredit(payment);
  const isLimited = normalizePaymentCode(metodo) === 'pre_pago' && left > 0;
  return isLimited ? Math.min(left, remainingCentavos) : remainingCentavos;
}

export function canAddLine(payment: MixedPayment, line: PaymentLine, plan: InstallmentPlan): boolean {
  if (line.centavos <= 0 || lineRefusal(payment, line)) return false;
  if (needsCustomer(line.metodo) && !payment.clienteId) return false;
  return !isOnCredit(line.metodo) || isPlanComplete(plan, line.centavos);
}

/** Only cash gives change, so nothing else may pass what is open; and no store credit is spent that isn't there. */
export function lineRefusal(payment: MixedPayment, line: PaymentLine): string | null {
  if (isCash(line.metodo)) return null;
  const withLine = { ...payment, lines: [...payment.lines, line] };
  if (needsCustomer(line.metodo) && overdrawsBalance(withLine)) return INSUFFICIENT_BALANCE;
  return line.centavos > mixedSums(payment).remainingCentavos ? 'O valor passa do restante a pagar.' : null;
}

/** A credit sale makes a line of each installment. */
export function linesToAdd(line: PaymentLine, plan: InstallmentPlan): PaymentLine[] {
  if (!isOnCredit(line.metodo)) return [line];
  return installmentsOf(plan, line.centavos).map(({ valor_centavos, prazo_pagamento }) => ({
    metodo: line.metodo,
    centavos: valor_centavos,
    prazo_pagamento,
  }));
}

export function canFinishMixed(payment: MixedPayment): boolean {
  const { lines, clienteId } = payment;
  if (lines.length === 0 || mixedSums(payment).remainingCentavos > 0 || mixedObstacle(payment)) return false;
  return clienteId !== null || !lines.some(({ metodo }) => needsCustomer(metodo));
}

/** What a later discount or customer has done to the lines that aren't cash. */
export function mixedObstacle(payment: MixedPayment): string | null {
  const withoutCash = payment.lines.filter((line) => !isCash(line.metodo));
  if (sumOf(withoutCash) > payment.totalCentavos) {
    return 'O desconto mudou depois que você adicionou pagamento(s). Remova ou ajuste um pagamento pra bater com o novo total.';
  }
  return overdrawsBalance(payment) ? INSUFFICIENT_BALANCE : null;
}

/** Cash that goes back whole is no payment; but a sale of nothing keeps one, as the server asks. */
export function mixedRecords(payment: MixedPayment): PagamentoVenda[] {
  const { clienteId } = payment;
  const settled = settleLines(payment);
  const paying = settled.filter(({ amountCentavos }) => amountCentavos > 0);
  const posted = paying.length > 0 ? paying : settled.slice(0, 1);
  return posted.map(({ metodo, centavos, amountCentavos, changeCentavos, prazo_pagamento }) => {
    const code = normalizePaymentCode(metodo);
    return {
      metodo,
      valor_centavos: amountCentavos,
      troco_centavos: changeCentavos,
      ...(code === 'prazo' ? { parcelas: 1, prazo_pagamento } : { recebido_centavos: centavos }),
      ...(code === 'cartao_credito' && { parcelas: 1 }),
      ...(clienteId && needsCustomer(code) && { cliente_id: clienteId }),
    };
  });
}

function overdrawsBalance(payment: MixedPayment): boolean {
  return payment.clienteId !== null && spentCredit(payment) > payment.balanceCentavos;
}

function spentCredit({ lines }: MixedPayment): number {
  return sumOf(lines.filter(({ metodo }) => normalizePaymentCode(metodo) === 'pre_pago'));
}

function sumOf(lines: readonly PaymentLine[]): number {
  return lines.reduce((sum, line) => sum + line.centavos, 0);
}
