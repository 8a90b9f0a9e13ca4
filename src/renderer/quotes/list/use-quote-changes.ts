/*
 * Gives a quote's details their three writes: cancelling, converting to a service order and
 * marking as delivered. Each goes through the same saver under the quote's id, with its own
 * messages, and then has the quotes, service orders and pipeline jobs read again. Cancelling and
 * converting first ask refusedWithoutServer; marking as delivered goes to the saver directly.
 */
import { toastApiError } from '../../data/api-error.ts';
import { queryClient } from '../../data/query-client.ts';
import { refreshAfterSale } from '../../sales/refresh-after-sale.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { refusedWithoutServer } from '../../shell/needs-server.ts';
import { toast } from '../../shell/ui/toast.ts';
import { pedidosKey } from '../board/pedidos.ts';
import type { QuoteActions } from '../details/quote-footer.tsx';
import { atualizarStatusOrcamento, cancelarOrcamento, converterOrcamentoEmOS, orcamentosKey } from '../orcamentos.ts';
import { ordensServicoKey } from '../ordens-servico.ts';

/** The steps of a quote that its details offer. */
export function useQuoteChanges() {
  const saving = useSave();

  return {
    async onCancelar(quote, cancellation) {
      // Comes before the saver, so a refused step writes nothing; false tells the caller that it
      // wasn't done.
      if (refusedWithoutServer('Cancelar orçamento')) return false;
      return saving.run({
        row: quote.id,
        write: () => cancelarOrcamento(quote, cancellation),
        // The answer's own message wins; a missing answer or an empty message falls back to the
        // fixed text.
        success: (answer) => ['Orçamento cancelado', answer?.mensagem || 'Orçamento cancelado com sucesso.'],
        failure: failure('Erro ao cancelar orçamento', 'Não foi possível cancelar o orçamento.'),
        // The sales refresh is started but not waited for; the returned promise covers only the
        // quote's own keys.
        refresh() {
          refreshAfterSale();
          return readAgain();
        },
      });
    },

    async onConverterParaOS({ id, numero }) {
      if (refusedWithoutServer('Converter orçamento em Ordem de Serviço')) return false;
      return saving.run({
        row: id,
        write: () => converterOrcamentoEmOS(id),
        // The order's number exists only after the write, so this text is made from the answer.
        success: (ordem) => ['Sucesso', `Orçamento ${numero} convertido para OS ${ordem.numero}!`],
        failure: failure('Erro', 'Erro ao converter Orçamento em OS'),
        refresh: readAgain,
      });
    },

    onMarcarEntregue: ({ id, numero }) =>
      saving.run({
        row: id,
        write: () => atualizarStatusOrcamento(id, 'entregue'),
        success: ['Orçamento entregue', `Orçamento ${numero} marcado como entregue.`],
        failure: failure('Erro', 'Erro ao marcar orçamento como entregue'),
        refresh: readAgain,
      }),
  } satisfies QuoteActions;
}

/** Awaited: until the quote shows its new status, its dialog must not offer the same step again. */
const readAgain = () =>
  Promise.all(
    [orcamentosKey, ordensServicoKey, pedidosKey].map((queryKey) => queryClient.invalidateQueries({ queryKey })),
  );

/**
 * Takes the texts when a step is set up and the error only once it fails, which gives the saver a
 * function of the error alone.
 */
const failure = (title: string, fallback: string) => (error: unknown) =>
  toastApiError(toast.error, error, title, fallback);
