import { useQuery } from '@tanstack/react-query';
import { useEffect, useRef, useState } from 'react';
import { apiErrorDetail, refusalMessage } from '../../data/api-error.ts';
import { queryClient } from '../../data/query-client.ts';
import type { Once } from '../../shell/form/retry-ids.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { toast } from '../../shell/ui/toast.ts';
import type { ItensAgendamento, NovoAgendamentoItem } from '../agendamento-item-record.ts';
import {
  adicionarItemAgendamento,
  agendamentoItensQuery,
  atualizarItemAgendamento,
  removerItemAgendamento,
} from '../agendamento-itens.ts';
import type { Agendamento } from '../agendamento-record.ts';
import { refreshComandaTotals } from '../agendamentos.ts';

export type NewLine = Omit<NovoAgendamentoItem, 'ordem'>;

/** The appointments whose first line is on its way, in whatever opening of their comanda. */
const beingPrepared = new Map<string, Promise<boolean>>();

/** The appointments that had something taken off their comanda: their own service doesn't come back by itself. */
const withRemovals = new Set<string>();

/** The comanda that follows a deleted one begins with the appointment's own service again. */
export function forgetRemovals(agendamentoId: string): void {
  withRemovals.delete(agendamentoId);
}

/** The lines of a comanda. Their changes go to the server one after the other, and the lines are read after each. */
export function useComandaLines(agendamento: Agendamento) {
  const { id } = agendamento;
  const { queryKey, ...reading } = agendamentoItensQuery(id);
  const query = useQuery({ queryKey, ...reading, refetchOnMount: 'always' });
  const saving = useSave();
  const [underWay] = useState(() => new Set<Promise<boolean>>());
  const last = useRef(Promise.resolve(true));

  function change(title: string, write: (once: Once) => Promise<unknown>): Promise<boolean> {
    const done = last.current.then(() =>
      saving.run({
        write,
        failure: (error) => toast.error(title, refusalMessage(error, apiErrorDetail(error))),
        refresh() {
          void refreshComandaTotals();
          return queryClient.invalidateQueries({ queryKey });
        },
      }),
    );
    last.current = done;
    underWay.add(done);
    void done.then(() => underWay.delete(done));
    return done;
  }

  function add(line: NewLine): Promise<boolean> {
    return change('Erro ao adicionar item', (once) => {
      const { data = [] } = queryClient.getQueryData<ItensAgendamento>(queryKey) ?? {};
      // Without its place: when only the answer was lost, the line stands there by the next try.
      return adicionarItemAgendamento(id, { ...once(line), ordem: data.length + 1 });
    });
  }

  const isPrepared = useRef(false);

  /** Begins an empty comanda with the appointment's own service. */
  function prepare(read: ItensAgendamento) {
    if (isPrepared.current) return;
    isPrepared.current = true;
    const hasOwnService = !agendamento.avulso && !agendamento.venda_id && !withRemovals.has(id);
    if (!hasOwnService || read.data.length > 0 || beingPrepared.has(id)) return;
    const added = add(firstLine(agendamento)).finally(() => beingPrepared.delete(id));
    beingPrepared.set(id, added);
  }

  // Judged on this opening's own answer: an earlier one may lack a line that has been added since.
  const isRead = query.isFetchedAfterMount && query.isSuccess;
  useEffect(() => {
    if (isRead) prepare(query.data);
  }, [isRead]);

  const readNow = () => queryClient.fetchQuery({ queryKey, ...reading, staleTime: 0 });

  return {
    query,
    isChanging: saving.isSaving,
    add,
    change: (itemId: string, changes: { quantidade: number } | { valor_unitario: number }) =>
      change('Erro ao atualizar item', () => atualizarItemAgendamento(id, itemId, changes)),
    remove(itemId: string) {
      // Also before this opening's lines are read: those known from an earlier one are shown at once.
      withRemovals.add(id);
      return change('Erro ao remover item', () => removerItemAgendamento(id, itemId));
    },
    /** The lines as the server has them once the changes under way are done. */
    async settled(): Promise<ItensAgendamento> {
      // A quick hand closes the comanda before it is shown.
      if (!isPrepared.current) prepare(await readNow());
      while (underWay.size > 0) {
        const outcomes = await Promise.all(underWay);
        if (outcomes.includes(false)) throw new Error('Uma alteração não foi salva. Confira os itens da comanda.');
      }
      await beingPrepared.get(id);
      return readNow();
    },
  };
}

function firstLine({ servico, valor, colaborador_id }: Agendamento): NewLine {
  return {
    tipo_item: 'servico',
    referencia_id: servico.id,
    descricao_snapshot: servico.nome || 'Serviço',
    quantidade: 1,
    valor_unitario: valor ?? servico.preco ?? 0,
    colaborador_id,
    somente_se_vazia: true,
  };
}
