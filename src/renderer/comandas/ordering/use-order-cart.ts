import { apiErrorMessage } from '../../data/api-error.ts';
import { queryClient } from '../../data/query-client.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { toast } from '../../shell/ui/toast.ts';
import type { Comanda } from '../comanda-record.ts';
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
  async function send({ id, numero }: Comanda): Promise<boolean> {
    const sent = linesOf(id);
    const isSent = await saving.run({
      row: id,
      write: () => placeOrder(id, sent),
      success: ['Pedido enviado', 'Os itens foram adicionados a comanda e enviados para o preparo.'],
      // By then the next guest's comanda may be open, and would seem to be the one that lacks its order.
      failure: (error) =>
        toast.lastingError(
          failureToast(id),
          `Erro ao enviar pedido da comanda #${numero}`,
          apiErrorMessage(error, 'Não foi possível enviar o pedido.'),
        ),
      refresh: refreshComandas,
    });
    if (isSent) toast.dismiss(failureToast(id));
    return isSent;
  }

  function remove(line: ComandaCartLine) {
    removeUnsentLines([line]);
    const isLast = linesOf(line.comandaId).every(({ tempId }) => tempId === line.tempId);
    if (isLast) toast.dismiss(failureToast(line.comandaId));
  }

  return {
    linesOf,
    add: addUnsentLine,
    remove,
    send,
    isSending: saving.isSavingRow,
  };
}

const failureToast = (comandaId: string) => `pedido-${comandaId}`;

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
