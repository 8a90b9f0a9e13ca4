import { useCallback, useState } from 'react';
import { queryClient } from '../../data/query-client.ts';
import { toast } from '../../shell/ui/toast.ts';
import { type Agendamento, type AgendamentoEdicao, withKnownNames } from '../agendamento-record.ts';
import { agendamentosKey, type agendamentosQuery, atualizarAgendamento } from '../agendamentos.ts';
import { warnOfDaysOff } from '../booking/days-off-warning.ts';

interface TimeChange {
  changes: AgendamentoEdicao;
  /** The same on the screen, at once. */
  shown: Partial<Agendamento>;
  success: Parameters<typeof toast.success>;
  failure: [title: string, description: string];
}

/** Moves and stretches appointments on the screen before the server has answered. What fails goes back by itself. */
export function useTimeChanges({ queryKey }: ReturnType<typeof agendamentosQuery>) {
  /** The latest write of each appointment: they go one after the other. `formerId` is whose it was before them. */
  const [writes] = useState(() => new Map<string, { write: Promise<Agendamento>; formerId: string | null }>());
  /** What the unanswered ones change. It lies over the list, which may be read again meanwhile. */
  const [unanswered, setUnanswered] = useState<ReadonlyMap<string, Partial<Agendamento>>>(new Map());

  async function changeTime(before: Agendamento, { changes, shown, success, failure }: TimeChange): Promise<void> {
    const { id } = before;
    setUnanswered((all) => new Map(all).set(id, shown));
    const earlier = writes.get(id);
    const formerId = earlier ? earlier.formerId : before.colaborador.id;
    const write = Promise.allSettled([earlier?.write]).then(() => atualizarAgendamento(id, changes));
    writes.set(id, { write, formerId });
    try {
      const answer = withKnownNames(await write, { ...before, ...shown });
      // A read under way would bring the old time back.
      void queryClient.cancelQueries({ queryKey });
      queryClient.setQueryData(queryKey, (list) => list?.map((one) => (one.id === id ? answer : one)));
      toast.success(...success);
    } catch {
      toast.warning(...failure);
    }
    if (writes.get(id)?.write === write) {
      writes.delete(id);
      setUnanswered((all) => new Map([...all].filter(([changed]) => changed !== id)));
      const saved = queryClient.getQueryData(queryKey)?.find((one) => one.id === id);
      if (saved && saved.colaborador.id !== formerId) void warnOfDaysOff(saved);
    }
    if (writes.size === 0) void queryClient.invalidateQueries({ queryKey: agendamentosKey });
  }

  const withUnanswered = useCallback(
    (list: readonly Agendamento[]) =>
      list.map((one) => (unanswered.has(one.id) ? { ...one, ...unanswered.get(one.id) } : one)),
    [unanswered],
  );

  return { changeTime, withUnanswered };
}
