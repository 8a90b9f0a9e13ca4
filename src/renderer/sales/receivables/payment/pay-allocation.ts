import { apiErrorDetail, refusalMessage } from '../../../data/api-error.ts';
import { formatCentavos } from '../../../data/money.ts';
import { isUnanswered } from '../../../data/network-failure.ts';
import type { Once } from '../../../shell/form/retry-ids.ts';
import { toast } from '../../../shell/ui/toast.ts';
import type { AbatimentoResultado } from '../../conta-receber-record.ts';
import { registrarAbatimentoVenda } from '../../contas-receber.ts';
import type { PendingPaymentAllocation } from './allocation.ts';

/** What the pending-sales dialog hands over. */
export interface ConfirmedPayment {
  entries: readonly PendingPaymentAllocation[];
  metodo: string;
  /** The cash that was handed over; null for other methods. */
  recebidoCentavos: number | null;
}

export interface PaymentRound {
  paid: { entry: PendingPaymentAllocation; answer: AbatimentoResultado }[];
  /** Why the others were not taken. */
  refusals: unknown[];
  /** What goes back of the cash, also for a refused payment. */
  trocoCentavos: number;
}

/**
 * Registers the entries, one after the other. A refused one stops none. One that gets no answer throws: what has been paid by then
 * shows in the customer's debts.
 */
export async function payAllocations(
  { entries, metodo, recebidoCentavos }: ConfirmedPayment,
  once: Once,
): Promise<PaymentRound> {
  const round: PaymentRound = { paid: [], refusals: [], trocoCentavos: 0 };
  for (const entry of entries) {
    try {
      round.paid.push({ entry, answer: await registerAllocation(entry, metodo, once) });
    } catch (error) {
      if (isUnanswered(error)) throw error;
      round.refusals.push(error);
    }
  }
  const booked = round.paid.reduce((sum, payment) => sum + bookedCentavos(payment), 0);
  return { ...round, trocoCentavos: Math.max(0, (recebidoCentavos ?? 0) - booked) };
}

export function bookedCentavos({ entry, answer }: PaymentRound['paid'][number]): number {
  return answer.valor_abatido_centavos ?? entry.valorCentavos;
}

function registerAllocation(entry: PendingPaymentAllocation, metodo: string, once: Once): Promise<AbatimentoResultado> {
  // The sale is part of what `once` names: equal amounts on two sales are two payments, whichever is tried again.
  const { vendaId, ...payment } = once({
    vendaId: entry.id,
    valor_centavos: entry.valorCentavos,
    metodo,
    payment_amounts: entry.paymentAmounts,
    prazo_pagamento: entry.prazoPagamento,
    pagamento_id: entry.pagamentoId,
  });
  return registrarAbatimentoVenda(vendaId, payment);
}

/** One toast for each payment, or one for more than can be seen at once. */
export function tellPayments({ paid, refusals }: PaymentRound): void {
  const offline = paid.filter(({ answer }) => answer.offline).length;
  tellEach(paid.length - offline, ['Pagamento registrado'], 'pagamentos registrados');
  const later = 'O abatimento será sincronizado quando o servidor voltar.';
  tellEach(offline, ['Pagamento salvo offline', later], 'pagamentos salvos offline');
  refusals.forEach(tellRefusedPayment);
}

/** For where no dialog names it after the payment. */
export function tellChange({ trocoCentavos }: PaymentRound): void {
  if (trocoCentavos > 0) toast.info(`Troco: ${formatCentavos(trocoCentavos)}`);
}

/** Dozens of toasts would hold up the page for seconds. */
function tellEach(count: number, [one, description]: [string, string?], many: string): void {
  if (count > TOASTS_IN_SIGHT) return void toast.success(`${count} ${many}`, description);
  for (let told = 0; told < count; told++) toast.success(one, description);
}

const TOASTS_IN_SIGHT = 3;

export function tellRefusedPayment(error: unknown): void {
  toast.recurringError('Erro no abatimento', refusalMessage(error, apiErrorDetail(error)));
}
