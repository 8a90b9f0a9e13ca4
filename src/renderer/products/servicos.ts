import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../data/api-client.ts';
import { deleteRecord } from '../data/delete-record.ts';
import { pathSegment } from '../data/path-segment.ts';
import { receivedList } from '../data/received-list.ts';
import { getCompanyId } from '../data/session/session.ts';
import {
  normalizeServico,
  type Servico,
  type ServicoPayload,
  type ServicoRecebido,
  toApiServico,
} from './servico-record.ts';

/** Begins the key of every list of services. */
export const servicosKey = ['servicos'];

export const servicosQuery = (search = '') =>
  queryOptions({ queryKey: [...servicosKey, getCompanyId(), search], queryFn: () => listarServicos(search) });

export async function listarServicos(search?: string, timeout?: number): Promise<Servico[]> {
  const query = search ? `?search=${encodeURIComponent(search)}` : '';
  const { data } = await apiClient.get<{ data?: ServicoRecebido[] }>(`/servicos${query}`, { timeout });
  return receivedList(data?.data).map(normalizeServico);
}

export async function criarServico(servico: ServicoPayload): Promise<Servico> {
  return normalizeServico((await apiClient.post<ServicoRecebido>('/servicos', toApiServico(servico))).data);
}

/** What isn't given stays as it is. */
export async function editarServico(id: string, changes: Partial<ServicoPayload>): Promise<Servico> {
  return normalizeServico((await apiClient.patch<ServicoRecebido>(servicePath(id), changes)).data);
}

export async function excluirServico(id: string): Promise<void> {
  await deleteRecord(servicePath(id));
}

function servicePath(id: string): string {
  return `/servicos/${pathSegment(id)}`;
}
