/*
 * Reads, creates, updates and deletes tables through the API, and describes their list as a query
 * for React Query.
 */
import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../data/api-client.ts';
import { deleteRecord } from '../data/delete-record.ts';
import { pathSegment } from '../data/path-segment.ts';
import { getCompanyId } from '../data/session/session.ts';
import type { Mesa, MesaPayload } from './comanda-record.ts';
import { polled } from './polled.ts';

export const mesasKey = ['mesas'];

/**
 * The company's id is in the key, so tables cached for one company aren't served to another.
 * mesasKey is the prefix that matches the lists of all companies.
 */
export const mesasQuery = () =>
  queryOptions({ queryKey: [...mesasKey, getCompanyId()], queryFn: listarMesas, ...polled });

export async function listarMesas(): Promise<Mesa[]> {
  return (await apiClient.get<Mesa[]>('/comandas/mesas')).data;
}

export async function criarMesa(mesa: MesaPayload): Promise<Mesa> {
  return (await apiClient.post<Mesa>('/comandas/mesas', mesa)).data;
}

export async function atualizarMesa(id: string, mesa: MesaPayload): Promise<Mesa> {
  return (await apiClient.put<Mesa>(`/comandas/mesas/${pathSegment(id)}`, mesa)).data;
}

/**
 * The owner's password goes in the request's data and not in the path.
 */
export async function excluirMesa(id: string, senha_proprietario: string): Promise<void> {
  await deleteRecord(`/comandas/mesas/${pathSegment(id)}`, { data: { senha_proprietario } });
}
