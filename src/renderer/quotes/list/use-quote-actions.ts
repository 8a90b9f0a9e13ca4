/*
 * Supplies the actions for one quote and for the selected ones, and carries out the deletions
 * behind them. A converted quote isn't deleted at once: it is put into `deleting`, for which the
 * page opens a dialog that calls deleteConverted with the user's choice. Deleting a quote or a
 * service order refreshes the same three keys: quotes, service orders and the pipeline's jobs.
 */
import { Copy, Eye, Trash2 } from 'lucide-react';
import { useState } from 'react';
import { useLocation } from 'wouter';
import type { Action } from '../../shell/page/action.tsx';
import { useDeletion } from '../../shell/page/use-deletion.ts';
import type { RowSelection } from '../../shell/page/use-selection.ts';
import { useMayOpen } from '../../shell/routing/use-may-open.ts';
import { pedidosKey } from '../board/pedidos.ts';
import type { Orcamento } from '../orcamento-record.ts';
import { excluirOrcamento, orcamentosKey } from '../orcamentos.ts';
import type { OrdemServico } from '../ordem-servico-record.ts';
import { excluirOrdemServico, ordensServicoKey } from '../ordens-servico.ts';

export function useQuoteActions(selection: RowSelection<Orcamento>, open: (quote: Orcamento) => void) {
  const [, navigate] = useLocation();
  const mayWrite = useMayOpen()('/orcamentos/novo');
  const [deleting, setDeleting] = useState<Orcamento | null>(null);
  const refresh = [orcamentosKey, ordensServicoKey, pedidosKey];
  const deleteQuotes = useDeletion({ remove: ({ id }: Orcamento) => excluirOrcamento(id), refresh, selection });
  // Gets no selection, because the selected rows are quotes, not service orders.
  const deleteOrders = useDeletion({ remove: ({ id }: OrdemServico) => excluirOrdemServico(id), refresh });

  const deleteOne = (quote: Orcamento) =>
    deleteQuotes([quote], { success: ['Sucesso', 'Orçamento excluído com sucesso!'], fallback: singleFailure });

  /** With the service order, where one is given. That one goes first: without the quote nothing would lead to it. */
  async function deleteConverted(quote: Orcamento, ordem: OrdemServico | null) {
    // Closes the dialog before anything is awaited. Quote and order are arguments, so the rest
    // doesn't need the state that is emptied here.
    setDeleting(null);
    // No order counts as done. If deleting the order fails, the quote stays and still leads to it.
    // The order's success has no message, so the user sees just the one for the quote.
    const isClear = !ordem || (await deleteOrders([ordem], { success: undefined, fallback: singleFailure }));
    if (isClear) await deleteOne(quote);
  }

  const ofRow = (quote: Orcamento): Action[] => [
    { label: 'Ver', icon: Eye, run: () => open(quote) },
    {
      label: 'Clonar',
      icon: Copy,
      // Copies nothing yet: the id goes to the form for a new quote.
      run: () => navigate(`/orcamentos/novo?clonar=${encodeURIComponent(quote.id)}`),
      hidden: !mayWrite,
    },
    {
      label: 'Excluir',
      icon: Trash2,
      danger: true,
      run: () => (quote.status === 'convertido_os' ? setDeleting(quote) : deleteOne(quote)),
    },
  ];

  // Unlike the row actions this is a plain array, built anew on each render, so the number in the
  // question follows the selection.
  const ofSelection: Action[] = [
    {
      label: 'Excluir selecionados',
      icon: Trash2,
      danger: true,
      confirm: {
        title: 'Confirmar exclusão em lote',
        description: `Deseja remover ${selection.rows.length} orcamento(s) selecionado(s)? Esta ação não pode ser desfeita.`,
        confirmText: 'Excluir',
      },
      run: () =>
        deleteQuotes(selection.rows, {
          success: ['Sucesso', 'Orcamentos excluidos com sucesso!'],
          fallback: 'Erro ao excluir orcamentos',
        }),
    },
  ];

  return { ofRow, ofSelection, deleting, deleteConverted, endDeletion: () => setDeleting(null) };
}

const singleFailure = 'Erro ao excluir Orçamento';
