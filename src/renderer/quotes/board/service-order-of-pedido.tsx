/*
 * Looks up a service order by the pedido's quote and opens its details. If there is no quote, no
 * order or the read fails, it shows a message that says which and closes itself.
 */
import { useQuery } from '@tanstack/react-query';
import { useEffect } from 'react';
import { refusalMessage } from '../../data/api-error.ts';
import { toast } from '../../shell/ui/toast.ts';
import { ordemServicoDoOrcamentoQuery } from '../ordens-servico.ts';
import { OrdemServicoDetailModal } from '../service-orders/service-order-detail-modal.tsx';
import type { Pedido } from './pedido-record.ts';

/** For a pedido that doesn't name its service order: looks for the one that its quote became, and shows it. */
export function ServiceOrderOfPedido({ pedido, onClose }: { pedido: Pedido; onClose: () => void }) {
  const { orcamento_id } = pedido;
  // The empty string only fills the argument: without a quote the query is disabled and is not
  // sent.
  const query = useQuery({ ...ordemServicoDoOrcamentoQuery(orcamento_id ?? ''), enabled: Boolean(orcamento_id) });
  const { data: ordem, error } = query;
  // True once it is certain that nothing can be shown. Waiting for isFetching keeps an earlier
  // empty or failed result from closing the dialog while a new read is still running.
  const isSettled = !orcamento_id || (!query.isFetching && !ordem);

  useEffect(() => {
    if (!isSettled) return;
    if (!orcamento_id) toast.error('Sem orçamento', 'Este pedido não possui orçamento vinculado.');
    else if (error) toast.error('Erro', refusalMessage(error, 'Não foi possível carregar a OS.'));
    else toast.error('OS não encontrada', 'Nenhuma OS vinculada a este orçamento.');
    onClose();
  }, [isSettled]);

  return ordem && <OrdemServicoDetailModal id={ordem.id} listed={ordem} onClose={onClose} />;
}
