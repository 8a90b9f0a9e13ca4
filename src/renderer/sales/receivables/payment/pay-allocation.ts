import { apiErrorDetail, refusalMessage } from '../../../data/api-error.ts';
import type { Once } from '../../../shell/form/retry-ids.ts';
import { toast } from '../../../shell/ui/toast.ts';
import type { AbatimentoResultado } from '../../conta-receber-record.ts';
import { registrarAbatimentoVenda } from '../../contas-receber.ts';
import type { PendingPaymentAllocation } from './allocation.ts';

/** Registers one of the entries that the pending-sales dialog hands over, and tells how that went. */
export async function payAllocation(
  entry: PendingPaymentAllocation,
  metodo: string,
  once: Once,
): Promise<AbatimentoResultado> {
  try {
    const answer = await registerAllocation(entry, metodo, once);
    if (answer.offline)
      toast.success('Pagamento salvo offline', 'O abatimento será sincronizado quando o servidor voltar.');
    else toast.success('Pagamento registrado');
    return answer;
  } catch (error) {
    tellRefusedPayment(error);
    throw error;
  }
}

/** The same for callers that tell the outcome of several payments at once. */
export function registerAllocation(
  entry: PendingPaymentAllocation,
  metodo: string,
  once: Once,
): Promise<AbatimentoResultado> {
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

export function tellRefusedPayment(error: unknown): void {
  toast.error('Erro no abatimento', refusalMessage(error, apiErrorDetail(error)));
}
