import { queryClient } from '../../data/query-client.ts';
import { atualizarStatusOrcamento, orcamentosKey } from '../../quotes/orcamentos.ts';
import { atualizarOrdemServico, ordensServicoKey } from '../../quotes/ordens-servico.ts';
import { toast } from '../../shell/ui/toast.ts';
import type { BilledServiceOrder, SaleInProgress } from '../sale-in-progress.ts';

/** Tells the quote or the service order of a saved sale that it was billed. Nobody has to wait for it, and it never rejects. */
export async function markBilled(
  { orcamentoId, os }: Pick<SaleInProgress, 'orcamentoId' | 'os'>,
  vendaId: string,
): Promise<void> {
  await Promise.all([orcamentoId && finishQuote(orcamentoId), os && linkServiceOrder(os, vendaId)]);
}

async function finishQuote(orcamentoId: string) {
  // The sale itself names its quote, so a failure here loses nothing.
  await atualizarStatusOrcamento(orcamentoId, 'finalizado', { sem_converter: true }).catch(() => {});
  void queryClient.invalidateQueries({ queryKey: orcamentosKey });
}

async function linkServiceOrder({ id, numero }: BilledServiceOrder, venda_id: string) {
  try {
    await atualizarOrdemServico(id, { venda_id });
    void queryClient.invalidateQueries({ queryKey: ordensServicoKey });
  } catch {
    toast.error(
      `A OS #${numero} já está faturada`,
      'A venda foi registrada, mas não pôde ser vinculada à ordem de serviço. Não fature esta OS novamente.',
    );
  }
}
