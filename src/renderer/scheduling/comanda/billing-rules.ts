import { groupById } from '../../data/group-by-id.ts';
import { toCentavos } from '../../data/money.ts';
import { finiteNumber } from '../../data/numbers.ts';
import { needsCustomer } from '../../data/payment-codes.ts';
import type { PagamentoVenda } from '../../sale/venda-payload-record.ts';
import type { AbatimentoPayload, VendaPendente } from '../../sales/conta-receber-record.ts';
import { saleDebt } from '../../sales/receivables/sale-debt-rules.ts';
import type { ItensAgendamento } from '../agendamento-item-record.ts';
import type { Agendamento } from '../agendamento-record.ts';

/** What one payment is to cover. A PIX charge keeps it as it was when the charge was made. */
export interface ComandaBill {
  comandaCentavos: number;
  debts: readonly DebtToSettle[];
}

/** A sale's debt and the payments that settle it, interest and fine included. */
export interface DebtToSettle {
  vendaId: string;
  numeroVenda: number | string;
  payments: readonly AbatimentoPayload[];
}

export function comandaCentavos(lines: ItensAgendamento | undefined, { valor, servico }: Agendamento): number {
  return toCentavos(lines?.total ?? valor ?? servico.preco);
}

/** Whole units, at least one. */
export function lineQuantity(typed: string | number): number {
  return Math.max(1, Math.round(finiteNumber(typed)));
}

/** Each open installment is a payment of its own; a sale with a single one is settled as a whole. */
export function debtToSettle(sale: VendaPendente, today: Date = new Date()): DebtToSettle {
  const { installments, totalAtualizadoCentavos } = saleDebt(sale, today);
  const payments =
    installments.length > 1
      ? installments.map((one) => ({ valor_centavos: one.totalAtualizadoCentavos, pagamento_id: one.id }))
      : [{ valor_centavos: totalAtualizadoCentavos }];
  return {
    vendaId: sale.id,
    numeroVenda: sale.numero_venda,
    payments: payments.filter(({ valor_centavos }) => valor_centavos > 0),
  };
}

/**
 * Of the payments, what pays for the comanda; the rest pays the debts. Credit can pay no debt, so it goes to the comanda
 * first: null when there is more of it than that.
 */
export function comandaPayments(
  payments: readonly PagamentoVenda[],
  { comandaCentavos, debts }: ComandaBill,
): PagamentoVenda[] | null {
  if (debts.length === 0) return [...payments];
  const onAccount = payments.filter(({ metodo }) => needsCustomer(metodo));
  if (sumOf(onAccount) > comandaCentavos) return null;
  return allocatePaymentsUpTo(
    [...onAccount, ...payments.filter((payment) => !onAccount.includes(payment))],
    comandaCentavos,
  );
}

/** How the debts are paid: by what the comanda leaves of the payments. The drawer counts only what came in cash. */
export function debtsMethod(
  payments: readonly PagamentoVenda[],
  forComanda: readonly PagamentoVenda[],
): Pick<AbatimentoPayload, 'metodo' | 'payment_amounts'> {
  const left = [...groupById(payments, ({ metodo }) => metodo)]
    .map(([metodo, paid]) => [metodo, sumOf(paid) - sumOf(forComanda.filter((one) => one.metodo === metodo))] as const)
    .filter(([, centavos]) => centavos > 0);
  if (left.length < 2) return { metodo: left[0]?.[0] };
  const payment_amounts = Object.fromEntries(left.map(([metodo, centavos]) => [metodo, (centavos / 100).toFixed(2)]));
  return { metodo: 'pagamento_misto', payment_amounts };
}

function sumOf(payments: readonly PagamentoVenda[]): number {
  return payments.reduce((sum, { valor_centavos }) => sum + valor_centavos, 0);
}

/** The first payments count first. Of a payment that is cut, what was handed over for the rest is taken off, too. */
export function allocatePaymentsUpTo(payments: readonly PagamentoVenda[], totalCentavos: number): PagamentoVenda[] {
  let remaining = Math.max(0, totalCentavos);
  return payments.flatMap((payment) => {
    const valor_centavos = Math.min(payment.valor_centavos, remaining);
    if (valor_centavos <= 0) return [];
    remaining -= valor_centavos;
    const { recebido_centavos } = payment;
    if (!recebido_centavos) return [{ ...payment, valor_centavos }];
    const rest = payment.valor_centavos - valor_centavos;
    return [{ ...payment, valor_centavos, recebido_centavos: recebido_centavos - rest }];
  });
}
