/*
 * Reads the notices from the server and sends the changes to them. The functions that write do not
 * touch the query cache; their caller has to refresh `avisosKey` afterwards.
 */
import { queryOptions, useQuery } from '@tanstack/react-query';
import { apiClient } from '../../data/api-client.ts';
import { pathSegment } from '../../data/path-segment.ts';
import { receivedList } from '../../data/received-list.ts';
import type { Aviso } from './avisos-record.ts';

export const avisosKey = ['avisos'];

/**
 * Asks again every 60 × 1000 ms, which is one minute.
 */
export const avisosQuery = () =>
  queryOptions({ queryKey: avisosKey, queryFn: listarAvisos, refetchInterval: 60 * 1000 });

export function useAvisos() {
  return useQuery(avisosQuery());
}

export async function listarAvisos(): Promise<Aviso[]> {
  return receivedList((await apiClient.get<Aviso[]>('/avisos')).data);
}

export async function marcarAvisoLido(id: string): Promise<void> {
  await apiClient.patch(`/avisos/${pathSegment(id)}/lido`);
}

/**
 * Names the ids, so a notice that arrived after the caller's list was fetched is not among them.
 */
export async function marcarAvisosLidos(ids: string[]): Promise<void> {
  await apiClient.patch('/avisos/lidos', { ids });
}

export async function limparAvisosLidos(): Promise<void> {
  await apiClient.delete('/avisos/lidas');
}
