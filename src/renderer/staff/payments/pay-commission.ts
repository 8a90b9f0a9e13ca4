import { mayHaveBeenTaken } from '../../data/api-error.ts';
import { getCompanyId, getSessionIdentity } from '../../data/session/session.ts';
import type { PagamentoComissaoItem } from '../comissao-record.ts';
import {
  aplicarDescontoValesColaborador,
  cancelarPagamentosColaborador,
  registrarPagamentoComissao,
} from '../comissoes.ts';
import { type CommissionPayment, shareOut } from './commission-payment.ts';

/** Nobody knows whether a part of the payment stayed registered: it has to be looked for, and cancelled by hand. */
export class IncompletePayment extends Error {
  override message =
    'O pagamento pode ter ficado incompleto. Confira em Valores pagos e cancele-o antes de pagar de novo.';
}

/**
 * Registers line after line, since the answer to the first one names the payment that the others belong to, and takes the
 * advances off last. When a call fails, what was registered is cancelled, so that nothing is paid twice afterwards.
 */
export async function payCommission(
  colaborador_id: string,
  payment: CommissionPayment,
  observacao: string,
): Promise<void> {
  let pagamento_id: string | undefined;
  try {
    for (const line of linesToSend(colaborador_id, payment, observacao)) {
      const answer = await registrarPagamentoComissao({ ...line, pagamento_id });
      pagamento_id ??= answer.pagamento_id;
    }
    if (payment.desconto > 0) {
      await aplicarDescontoValesColaborador(colaborador_id, payment.desconto, payment.valeIds, pagamento_id);
    }
  } catch (error) {
    if (pagamento_id) await cancelBroken(colaborador_id, pagamento_id);
    else if (mayHaveBeenTaken(error)) throw new IncompletePayment();
    throw error;
  }
}

async function cancelBroken(colaborador_id: string, comissao_id: string): Promise<void> {
  try {
    await cancelarPagamentosColaborador(colaborador_id, { comissao_id });
  } catch {
    throw new IncompletePayment();
  }
}

/** What earns nothing stays out. A line without a share goes along: an advance has paid for it. */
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
    .filter(({ valor_comissao }) => valor_comissao > 0);
}
