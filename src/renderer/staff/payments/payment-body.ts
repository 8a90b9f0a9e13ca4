import { mayHaveBeenTaken } from '../../data/api-error.ts';
import { newId } from '../../data/new-id.ts';
import { queryClient } from '../../data/query-client.ts';
import { getCompanyId, getSessionIdentity } from '../../data/session/session.ts';
import { toast } from '../../shell/ui/toast.ts';
import type { PagamentoComissaoItem } from '../comissao-record.ts';
import {
  aplicarDescontoValesColaborador,
  cancelarPagamentosColaborador,
  comissoesKey,
  registrarPagamentoComissao,
} from '../comissoes.ts';
import { type CommissionPayment, shareOut } from './commission-payment.ts';

/** A part of a payment stayed registered: it has to be cancelled by hand. */
export class IncompletePayment extends Error {
  override message = 'O pagamento ficou incompleto. Cancele-o em Valores pagos antes de pagar de novo.';
}

/**
 * Registers line after line, since the answer to the first one names the payment that the others belong to, and takes the
 * advances off last. When a request fails, what was registered is cancelled, so that nothing is paid twice afterwards.
 */
export async function payCommission(
  colaborador_id: string,
  payment: CommissionPayment,
  observacao: string,
): Promise<void> {
  const [first, ...others] = linesToSend(colaborador_id, payment, observacao);
  if (!first) return;
  let pagamento_id: string | undefined;
  try {
    pagamento_id = (await registrarPagamentoComissao(first)).pagamento_id;
    for (const line of others) {
      const answer = await registrarPagamentoComissao({ ...line, pagamento_id });
      pagamento_id ??= answer.pagamento_id;
    }
    if (payment.desconto > 0) {
      await aplicarDescontoValesColaborador(colaborador_id, payment.desconto, payment.valeIds, pagamento_id);
    }
  } catch (error) {
    if (pagamento_id) await cancelBroken(colaborador_id, pagamento_id);
    else if (mayHaveBeenTaken(error)) unanswered.set(colaborador_id, first);
    throw error;
  }
}

/** First lines whose answer was lost: nobody knows whether they were registered, nor under which payment. */
const unanswered = new Map<string, PagamentoComissaoItem>();

/** Asks for a lost answer again and cancels its payment. Until that succeeds, nobody can tell what is still to pay. */
export async function cancelUnanswered(colaborador_id: string): Promise<void> {
  const first = unanswered.get(colaborador_id);
  if (!first) return;
  try {
    const { pagamento_id } = await registrarPagamentoComissao(first);
    if (pagamento_id) await cancelarPagamentosColaborador(colaborador_id, { comissao_id: pagamento_id });
  } catch (error) {
    if (mayHaveBeenTaken(error)) throw error;
    toast.error('Erro ao registrar pagamento', new IncompletePayment().message);
  }
  unanswered.delete(colaborador_id);
  void queryClient.invalidateQueries({ queryKey: comissoesKey });
}

async function cancelBroken(colaborador_id: string, comissao_id: string): Promise<void> {
  try {
    await cancelarPagamentosColaborador(colaborador_id, { comissao_id });
  } catch {
    throw new IncompletePayment();
  }
}

function linesToSend(
  colaborador_id: string,
  { lines, liquido }: CommissionPayment,
  observacao: string,
): PagamentoComissaoItem[] {
  const shares = shareOut(
    lines.map(({ comissao }) => comissao),
    liquido,
  );
  const shared = { colaborador_id, empresa_id: getCompanyId(), usuario_id: getSessionIdentity().usuarioId };
  return lines
    .map(({ comissao, ...line }, place): PagamentoComissaoItem => {
      const amounts = { valor_comissao: comissao / 100, valor_pago: (shares[place] ?? 0) / 100 };
      return { ...shared, ...line, ...amounts, status: 'pago', observacao };
    })
    .filter(({ valor_pago }) => valor_pago > 0)
    .map((line, place) => (place === 0 ? { ...line, offline_id: newId() } : line));
}
