import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../../data/api-client.ts';
import { deleteRecord } from '../../data/delete-record.ts';
import { pathSegment } from '../../data/path-segment.ts';
import { receivedList } from '../../data/received-list.ts';
import { storedIn } from '../../data/stored-in.ts';
import type { Reminder, ReminderPayload } from './lembretes-record.ts';

export const lembretesQuery = () => queryOptions({ queryKey: ['lembretes'], queryFn: listarLembretes });

/** All of the company's. */
export async function listarLembretes(): Promise<Reminder[]> {
  return receivedList((await apiClient.get<Reminder[]>('/lembretes')).data);
}

export async function criarLembrete(lembrete: ReminderPayload): Promise<Reminder> {
  return (await apiClient.post<Reminder>('/lembretes', lembrete)).data;
}

/** The route replaces the reminder, so its body is made from the reminder as it is stored by then: others may have changed it. */
export async function atualizarLembrete(id: string, bodyOf: (stored: Reminder) => ReminderPayload): Promise<Reminder> {
  const stored = storedIn(await listarLembretes(), id, 'Este lembrete já foi excluído.');
  return (await apiClient.put<Reminder>(`/lembretes/${pathSegment(id)}`, bodyOf(stored))).data;
}

export async function excluirLembrete(id: string): Promise<void> {
  await deleteRecord(`/lembretes/${pathSegment(id)}`);
}
