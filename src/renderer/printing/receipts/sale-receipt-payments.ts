import { isUndone } from '../../data/caixa/sale-money.ts';
import type { FormaPagamento } from '../../data/company/formas-pagamento-record.ts';
import { formatCentavos } from '../../data/money.ts';
import { paymentLabel } from '../../sales/payment-label.ts';
import { salePaymentStatus } from '../../sales/sale-payment-summary-rules.ts';
import { type RecordedAmount, recordedCentavos, recordedReais } from '../recorded-amount.ts';
import type { ValueRow } from '../value-table.ts';

/** A payment as the server, the local mirror or the counter has it. */
export interface PaymentToPrint {
  method?: string | null;
  metodo?: string | null;
  valor?: RecordedAmount;
  amount?: RecordedAmount;
  valor_centavos?: RecordedAmount;
  recebido_centavos?: RecordedAmount;
  valor_recebido_centavos?: RecordedAmount;
  valorRecebidoCentavos?: RecordedAmount;
  valorRecebido?: RecordedAmount;
  valor_recebido?: RecordedAmount;
  received?: RecordedAmount;
  recebido?: RecordedAmount;
  troco_centavos?: RecordedAmount;
  troco?: RecordedAmount;
  change?: RecordedAmount;
  statusPagamento?: string | null;
  status_pagamento?: string | null;
}

export interface ReceiptPayment {
  /** The method's code; empty when it isn't known. */
  metodo: string;
  /** The method as customers read it. */
  nome: string;
  valorCentavos: number;
  /** Handed over, with the change that was given back. */
  recebidoCentavos: number;
  trocoCentavos: number;
  status: string;
}

export function receiptPayment(payment: PaymentToPrint, formas: readonly FormaPagamento[]): ReceiptPayment {
  const metodo = payment.method ?? payment.metodo ?? '';
  const received = payment.recebido_centavos ?? payment.valor_recebido_centavos ?? payment.valorRecebidoCentavos;
  const receivedReais = payment.valorRecebido ?? payment.valor_recebido ?? payment.received ?? payment.recebido;
  return {
    metodo,
    nome: paymentLabel(metodo, formas),
    valorCentavos: recordedReais(payment.valor ?? payment.amount) ?? recordedCentavos(payment.valor_centavos) ?? 0,
    recebidoCentavos: recordedCentavos(received) ?? recordedReais(receivedReais) ?? 0,
    trocoCentavos: recordedCentavos(payment.troco_centavos) ?? recordedReais(payment.troco ?? payment.change) ?? 0,
    status: (payment.statusPagamento ?? payment.status_pagamento ?? '').toLowerCase(),
  };
}

/** The status of a sale that doesn't tell it: that of its payments, else what their amounts say. Empty for a sale of nothing. */
export function statusOfPayments(payments: readonly ReceiptPayment[], totalCentavos: number): string {
  const told = payments.map(({ status }) => status).filter(Boolean);
  const standing = told.filter((status) => !isUndone(status));
  const statuses = standing.length > 0 ? standing : told;
  if (statuses.includes('aprovado') && statuses.includes('pendente')) return 'aprovado parcial';
  if (statuses[0] || totalCentavos <= 0) return statuses[0] ?? '';

  const paid = payments.reduce((sum, payment) => sum + paidCentavos(payment), 0);
  return salePaymentStatus(totalCentavos, paid, paid > 0 ? 'aprovado' : 'pendente');
}

/** How the sale was paid: one method, or several with what each of them paid. */
export function buildPaymentSummaryRows(payments: readonly ReceiptPayment[]): ValueRow[] {
  const methods = summarizePayments(payments);
  const [only] = methods;
  if (!only) return [];
  if (methods.length === 1) return [{ label: 'FORMA DE PAGAMENTO', value: only.label, mark: 'bold' }];

  const parts = methods.map(({ label, centavos }) => ({
    label: `\u00a0\u00a0${label}`,
    value: formatCentavos(centavos),
  }));
  return [{ label: 'FORMA DE PAGAMENTO', value: 'MISTO', mark: 'bold' }, ...parts];
}

/** One entry for each method, in the order in which they came. */
export function summarizePayments(payments: readonly ReceiptPayment[]): { label: string; centavos: number }[] {
  const paid = paymentsOfTotal(payments).filter(({ metodo }) => metodo);
  const methods = [...new Set(paid.map(({ metodo }) => metodo))];
  return methods.map((method) => {
    const sameMethod = paid.filter(({ metodo }) => metodo === method);
    const times = sameMethod.length > 1 ? ` (${sameMethod.length}x)` : '';
    return {
      label: `${sameMethod[0]?.nome}${times}`,
      centavos: sameMethod.reduce((sum, { valorCentavos }) => sum + valorCentavos, 0),
    };
  });
}

/** Those that make up the sale's total. */
export function paymentsOfTotal(payments: readonly ReceiptPayment[]): ReceiptPayment[] {
  return payments.filter((payment) => payment.valorCentavos > 0 && !isReplacedDebt(payment));
}

/** A debt payment closes the pending payment, and its money and the rest that stays open become payments of their own. */
function isReplacedDebt({ metodo, status, recebidoCentavos }: ReceiptPayment): boolean {
  return metodo === 'prazo' && status === 'aprovado' && recebidoCentavos === 0;
}

function paidCentavos({ metodo, valorCentavos, recebidoCentavos, trocoCentavos }: ReceiptPayment): number {
  if (metodo === 'prazo') return 0;
  return recebidoCentavos > 0 ? recebidoCentavos - trocoCentavos : valorCentavos;
}
