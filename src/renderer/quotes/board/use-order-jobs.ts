import { useState } from 'react';
import { refusalMessage, toastApiError } from '../../data/api-error.ts';
import { queryClient } from '../../data/query-client.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { toast } from '../../shell/ui/toast.ts';
import { useLatestTask } from '../../shell/use-latest-task.ts';
import type { Orcamento } from '../orcamento-record.ts';
import { converterOrcamentoEmOS, obterOrcamento, orcamentosKey } from '../orcamentos.ts';
import type { OrdemServico } from '../ordem-servico-record.ts';
import { obterOrdemServicoDoOrcamento, ordensServicoKey } from '../ordens-servico.ts';
import { withStatus } from './board-rules.ts';
import type { Pedido, StatusPedido } from './pedido-record.ts';
import { changeListedPedidos, pedidosKey } from './pedidos.ts';

interface JobScreens {
  showQuote: (id: string) => void;
  showServiceOrder: (ordem: OrdemServico) => void;
}

/** The quote and the service order behind a pedido. */
export function useOrderJobs(statuses: readonly StatusPedido[], { showQuote, showServiceOrder }: JobScreens) {
  const saving = useSave();
  const beginLookUp = useLatestTask();
  const [lookingUp, setLookingUp] = useState<string | null>(null);

  function convert(orcamentoId: string, read: () => Promise<Orcamento>, fallback: string): Promise<boolean> {
    return saving.run({
      row: orcamentoId,
      async write() {
        const quote = await read();
        await converterOrcamentoEmOS(orcamentoId);
        await queryClient.cancelQueries({ queryKey: pedidosKey });
        changeListedPedidos((pedido) =>
          pedido.orcamento_id === orcamentoId ? inProduction(pedido, statuses) : pedido,
        );
        return quote;
      },
      success: ({ numero }) => ['Sucesso', `Orçamento ${numero} convertido para OS!`],
      failure: (error) => toastApiError(toast.error, error, 'Erro', fallback),
      refresh: [orcamentosKey, ordensServicoKey, pedidosKey],
      onSaved: () => showQuote(orcamentoId),
    });
  }

  return {
    isConverting: ({ orcamento_id }: Pedido) => Boolean(orcamento_id && saving.isSavingRow(orcamento_id)),

    convertQuoteToServiceOrder: (quote: Orcamento) =>
      convert(quote.id, () => Promise.resolve(quote), 'Erro ao converter para OS'),

    convertQuoteFromCard({ orcamento_id }: Pedido) {
      if (!orcamento_id) return tellMissingQuote();
      void convert(orcamento_id, () => obterOrcamento(orcamento_id), 'Não foi possível converter para OS.');
    },

    isLookingUp: ({ id }: Pedido) => lookingUp === id,

    async openOrderServiceOrder({ id, orcamento_id }: Pedido) {
      if (!orcamento_id) return tellMissingQuote();
      const isLatest = beginLookUp();
      setLookingUp(id);
      try {
        const ordem = await obterOrdemServicoDoOrcamento(orcamento_id);
        if (!isLatest()) return;
        if (ordem) showServiceOrder(ordem);
        else toast.error('OS não encontrada', 'Nenhuma OS vinculada a este orçamento.');
      } catch (error) {
        if (isLatest()) toast.error('Erro', refusalMessage(error, 'Não foi possível carregar a OS.'));
      } finally {
        if (isLatest()) setLookingUp(null);
      }
    },
  };
}

function inProduction(pedido: Pedido, statuses: readonly StatusPedido[]): Pedido {
  const production = statuses.find(({ codigo }) => codigo === 'producao');
  const moved = production ? withStatus(pedido, production) : pedido;
  return { ...moved, orcamento_status: 'convertido_os' };
}

function tellMissingQuote() {
  toast.error('Sem orçamento', 'Este pedido não possui orçamento vinculado.');
}
