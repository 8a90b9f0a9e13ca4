/*
 * Converts a quote into a service order, either from the open quote or from a card that knows just
 * the quote's id. Both ways run through one save, keyed by the quote, which also tells the cards
 * which of them are busy. After the server has converted it, the pedidos already listed are moved
 * at once, then the lists are refreshed and the quote is shown.
 */
import { toastApiError } from '../../data/api-error.ts';
import { queryClient } from '../../data/query-client.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { toast } from '../../shell/ui/toast.ts';
import type { Orcamento } from '../orcamento-record.ts';
import { converterOrcamentoEmOS, obterOrcamento, orcamentosKey } from '../orcamentos.ts';
import { ordensServicoKey } from '../ordens-servico.ts';
import { withStatus } from './board-rules.ts';
import type { Pedido, StatusPedido } from './pedido-record.ts';
import { changeListedPedidos, pedidosKey } from './pedidos.ts';

/** Makes service orders of the pedidos' quotes, which puts the pedidos into production. */
export function useOrderConversion(statuses: readonly StatusPedido[], showQuote: (id: string) => void) {
  const saving = useSave();

  function convert(orcamentoId: string, read: () => Promise<Orcamento>, fallback: string): Promise<boolean> {
    return saving.run({
      row: orcamentoId,
      async write() {
        // Read before converting, so a quote that can't be read stops here with nothing converted.
        // The success message needs its number.
        const quote = await read();
        await converterOrcamentoEmOS(orcamentoId);
        // Has to come before the change below: a read still under way could bring the pedido in
        // its old status and overwrite the move.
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
    // A pedido without a quote is never busy.
    isConverting: ({ orcamento_id }: Pedido) => Boolean(orcamento_id && saving.isSavingRow(orcamento_id)),

    convertQuoteToServiceOrder: (quote: Orcamento) =>
      convert(quote.id, () => Promise.resolve(quote), 'Erro ao converter para OS'),

    convertQuoteFromCard({ orcamento_id }: Pedido) {
      if (!orcamento_id) toast.error('Sem orçamento', 'Este pedido não possui orçamento vinculado.');
      else void convert(orcamento_id, () => obterOrcamento(orcamento_id), 'Não foi possível converter para OS.');
    },
  };
}

/**
 * Without a status coded 'producao' the pedido stays in its column, and only its quote is marked
 * as converted.
 */
function inProduction(pedido: Pedido, statuses: readonly StatusPedido[]): Pedido {
  const production = statuses.find(({ codigo }) => codigo === 'producao');
  const moved = production ? withStatus(pedido, production) : pedido;
  return { ...moved, orcamento_status: 'convertido_os' };
}
