import { toastApiError } from '../../data/api-error.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { toast } from '../../shell/ui/toast.ts';
import { excluirOrcamento, orcamentosKey } from '../orcamentos.ts';
import { excluirOrdemServico, obterOrdemServicoDoOrcamento, ordensServicoKey } from '../ordens-servico.ts';
import type { DeletedLinks } from './delete-order-with-links-dialog.tsx';
import type { Pedido } from './pedido-record.ts';
import { deletePedido, pedidosKey } from './pedidos.ts';

/** Deletes a pedido, after what is linked to it: without the pedido nothing would lead there. */
export function useOrderDeletion() {
  const saving = useSave();

  return function confirmOrderDelete(pedido: Pedido, links: DeletedLinks): void {
    const { id, orcamento_id } = pedido;
    void saving.run({
      row: id,
      async write() {
        const osId = links.excluirOS && (await serviceOrderOf(pedido));
        if (osId) await excluirOrdemServico(osId);
        if (links.excluirOrcamento && orcamento_id) await excluirOrcamento(orcamento_id);
        await deletePedido(id);
      },
      success: ['Pedido excluído', 'Pedido e vínculos excluídos com sucesso.'],
      failure: (error) => toastApiError(toast.error, error, 'Erro ao excluir', 'Erro ao excluir pedido ou vínculos'),
      refresh: [pedidosKey, orcamentosKey, ordensServicoKey],
    });
  };
}

async function serviceOrderOf({ os_id, orcamento_id }: Pedido): Promise<string | undefined> {
  return os_id ?? (orcamento_id ? (await obterOrdemServicoDoOrcamento(orcamento_id))?.id : undefined);
}
