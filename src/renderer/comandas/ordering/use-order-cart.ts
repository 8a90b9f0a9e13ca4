import { apiErrorMessage } from '../../data/api-error.ts';
import { queryClient } from '../../data/query-client.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { toast } from '../../shell/ui/toast.ts';
import { adicionarItensComandaLote, comandaQuery } from '../comandas.ts';
import { refreshComandas } from '../refresh-comandas.ts';
import { type ComandaCartLine, orderedItem } from './cart-line.ts';
import { addUnsentLine, removeUnsentLines, useUnsentLines } from './unsent-lines.ts';

export type OrderCart = ReturnType<typeof useOrderCart>;

/** The unsent lines of any number of comandas. */
export function useOrderCart() {
  const lines = useUnsentLines();
  const saving = useSave();

  const linesOf = (comandaId: string) => lines.filter((line) => line.comandaId === comandaId);

  /** Answers whether the order was taken. Lines that are added while it travels stay for the next one. */
  function send(comandaId: string): Promise<boolean> {
    const sent = linesOf(comandaId);
    return saving.run({
      row: comandaId,
      write: () => placeOrder(comandaId, sent),
      success: ['Pedido enviado', 'Os itens foram adicionados a comanda e enviados para o preparo.'],
      failure: (error) =>
        toast.error('Erro ao enviar pedido', apiErrorMessage(error, 'Não foi possível enviar o pedido.')),
      refresh: refreshComandas,
    });
  }

  return {
    linesOf,
    add: addUnsentLine,
    remove: (line: ComandaCartLine) => removeUnsentLines([line]),
    send,
    isSending: saving.isSavingRow,
  };
}

/** With the answer the new lines show on the comanda, without waiting for the next read, and are unsent no more. */
async function placeOrder(comandaId: string, lines: readonly ComandaCartLine[]): Promise<void> {
  const { itens } = await adicionarItensComandaLote(comandaId, lines.map(orderedItem));
  removeUnsentLines(lines);
  queryClient.setQueryData(comandaQuery(comandaId).queryKey, (comanda) => {
    const shown = comanda?.itens;
    if (!shown) return comanda;
    return { ...comanda, itens: [...shown, ...itens.filter(({ id }) => !shown.some((item) => item.id === id))] };
  });
}
