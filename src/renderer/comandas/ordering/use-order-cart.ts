import { useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { queryClient } from '../../data/query-client.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { toast } from '../../shell/ui/toast.ts';
import { adicionarItensComandaLote, comandaQuery } from '../comandas.ts';
import { refreshComandas } from '../refresh-comandas.ts';
import { type ComandaCartLine, orderedItem } from './cart-line.ts';

export type OrderCart = ReturnType<typeof useOrderCart>;

/** The unsent lines of any number of comandas. They last as long as the component that holds this hook. */
export function useOrderCart() {
  const [lines, setLines] = useState<readonly ComandaCartLine[]>([]);
  const saving = useSave();

  const linesOf = (comandaId: string) => lines.filter((line) => line.comandaId === comandaId);
  const remove = (gone: readonly ComandaCartLine[]) => setLines((all) => all.filter((line) => !gone.includes(line)));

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
      onSaved: () => remove(sent),
    });
  }

  return {
    linesOf,
    add: (line: ComandaCartLine) => setLines((all) => [...all, line]),
    remove: (line: ComandaCartLine) => remove([line]),
    send,
    isSending: saving.isSavingRow,
  };
}

/** The new lines show on the comanda with the answer, without waiting for the next read. */
async function placeOrder(comandaId: string, lines: readonly ComandaCartLine[]): Promise<void> {
  const { itens } = await adicionarItensComandaLote(comandaId, lines.map(orderedItem));
  queryClient.setQueryData(comandaQuery(comandaId).queryKey, (comanda) => {
    const shown = comanda?.itens;
    if (!shown) return comanda;
    return { ...comanda, itens: [...shown, ...itens.filter(({ id }) => !shown.some((item) => item.id === id))] };
  });
}
