import { useMutation, useQueryClient } from '@tanstack/react-query';
import { avisosKey } from '../notices/avisos.ts';
import { toast } from '../ui/toast.ts';
import { atualizarLembrete, criarLembrete, excluirLembrete, lembretesQuery } from './lembretes.ts';
import type { ReminderPayload } from './lembretes-record.ts';

interface ReminderToSave {
  /** Without one the reminder is new. */
  id?: string;
  payload: ReminderPayload;
}

export function useSavedReminder() {
  const refresh = useRemindersRefresh();
  return useMutation({
    mutationFn: ({ id, payload }: ReminderToSave) => (id ? atualizarLembrete(id, payload) : criarLembrete(payload)),
    onSuccess: (_, { id }) => {
      refresh();
      toast.success(id ? 'Lembrete atualizado' : 'Lembrete criado');
    },
    onError: () => toast.error('Erro ao salvar lembrete'),
  });
}

export function useDeletedReminder() {
  const refresh = useRemindersRefresh();
  return useMutation({
    mutationFn: excluirLembrete,
    onSuccess: () => {
      refresh();
      toast.success('Lembrete excluído');
    },
    onError: () => toast.error('Erro ao excluir lembrete'),
  });
}

/** The server raises and withdraws the reminders' notices. */
function useRemindersRefresh() {
  const queryClient = useQueryClient();
  return () => {
    for (const { queryKey } of [lembretesQuery(), { queryKey: avisosKey }]) {
      void queryClient.invalidateQueries({ queryKey });
    }
  };
}
