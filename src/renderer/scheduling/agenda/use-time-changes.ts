import { useState } from 'react';
import { queryClient } from '../../data/query-client.ts';
import { toast } from '../../shell/ui/toast.ts';
import { type Agendamento, type AgendamentoHorario, withKnownNames } from '../agendamento-record.ts';
import { agendamentosKey, type agendamentosQuery, atualizarAgendamento } from '../agendamentos.ts';

interface TimeChange {
  changes: AgendamentoHorario & { colaborador_id?: string };
  /** The same on the screen, at once. */
  shown: Partial<Agendamento>;
  success: [title: string, description: string];
  failure: [title: string, description: string];
}

/** Moves and stretches appointments in their list before the server has answered. What fails goes back by itself. */
export function useTimeChanges({ queryKey }: ReturnType<typeof agendamentosQuery>) {
  /** The latest write of each appointment: they go one after the other, and only the last one's outcome shows. */
  const [writes] = useState(() => new Map<string, Promise<Agendamento>>());

  function put(agendamento: Agendamento) {
    queryClient.setQueryData(queryKey, (list) => list?.map((one) => (one.id === agendamento.id ? agendamento : one)));
  }

  return async function change(before: Agendamento, { changes, shown, success, failure }: TimeChange): Promise<void> {
    const { id } = before;
    const after = { ...before, ...shown };
    // A read under way would bring the old time back.
    void queryClient.cancelQueries({ queryKey });
    put(after);

    const earlier = writes.get(id)?.catch(() => undefined) ?? Promise.resolve();
    const write = earlier.then(() => atualizarAgendamento(id, changes));
    writes.set(id, write);
    const isLatest = () => writes.get(id) === write;
    try {
      const answer = await write;
      if (isLatest()) put(withKnownNames(answer, after));
      toast.success(...success);
    } catch {
      if (isLatest()) put(before);
      toast.warning(...failure);
    }
    if (isLatest()) writes.delete(id);
    if (writes.size === 0) void queryClient.invalidateQueries({ queryKey: agendamentosKey });
  };
}
