import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../../data/api-client.ts';
import { deleteRecord } from '../../data/delete-record.ts';
import { pathSegment } from '../../data/path-segment.ts';
import { receivedList } from '../../data/received-list.ts';
import type { Reminder, ReminderPayload } from './lembretes-record.ts';

export const lembretesQuery = () => queryOptions({ queryKey: ['lembretes'], queryFn: listarLembretes });

/** All of the company's. */
export async function listarLembretes(): Promise<Reminder[]> {
  return receivedList((await apiClient.get<Reminder[]>('/lembretes')).data);
}

export async function criarLembrete(lembrete: ReminderPayload): Promise<Reminder> {
  return (await apiClient.post<Reminder>('/lembretes', lembrete)).data;
}

export async function atualizarLembrete(id: string, lembrete: ReminderPayload): Promise<Reminder> {
  return (await apiClient.put<Reminder>(`/lembretes/${pathSegment(id)}`, lembrete)).data;
}

export async function excluirLembrete(id: string): Promise<void> {
  await deleteRecord(`/lembretes/${pathSegment(id)}`);
}
