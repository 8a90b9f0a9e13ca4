/*
 * Fetches a member's own earnings and the detail of a single payment, both cached under
 * `meus-recebimentos`. No member id goes out with either request, so whose pay comes back is
 * settled by the server.
 */
import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../../data/api-client.ts';
import { pathSegment } from '../../data/path-segment.ts';
import type { DetalheRecebimento, MeusRecebimentos, TipoRecebimento } from './recebimento-record.ts';

export const meusRecebimentosQuery = () =>
  queryOptions({ queryKey: ['meus-recebimentos', 'lista'], queryFn: listarMeusRecebimentos });

/**
 * `tipo` belongs in the key because a salary and a commission can have the same id and would
 * otherwise share one cache entry.
 */
export const detalheRecebimentoQuery = (id: string, tipo: TipoRecebimento) =>
  queryOptions({
    queryKey: ['meus-recebimentos', 'detalhe', id, tipo],
    queryFn: () => obterDetalheRecebimento(id, tipo),
    refetchOnWindowFocus: false,
  });

/** Of whoever is logged in. */
export async function listarMeusRecebimentos(): Promise<MeusRecebimentos> {
  return (await apiClient.get<MeusRecebimentos>('/meus-recebimentos')).data;
}

export async function obterDetalheRecebimento(id: string, tipo: TipoRecebimento): Promise<DetalheRecebimento> {
  const path = `/meus-recebimentos/pagamentos/${pathSegment(id)}`;
  return (await apiClient.get<DetalheRecebimento>(path, { params: { tipo } })).data;
}
