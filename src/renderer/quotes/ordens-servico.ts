/*
 * Reads and writes service orders over the API, with React Query options for the list, a single
 * order and the order made from a quote. The three keys start with ordensServicoKey and the
 * company id, so invalidating ordensServicoKey reaches them all. Records are handed on as the API
 * sends them, without the normalising that quotes get, and the writes leave the cache to their
 * callers.
 */
import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../data/api-client.ts';
import { deleteRecord } from '../data/delete-record.ts';
import { filledFields } from '../data/filled-fields.ts';
import { pathSegment } from '../data/path-segment.ts';
import { getCompanyId } from '../data/session/session.ts';
import type { EditMarks } from '../shell/form/use-latest-record.ts';
import type {
  NovaOrdemServico,
  OrdemServico,
  OrdemServicoEdicao,
  OrdemServicoListaPaginada,
} from './ordem-servico-record.ts';

/** Of every service order and every list of them. */
export const ordensServicoKey = ['ordens-servico'];

export const ordensServicoQuery = (...filter: Parameters<typeof listarOrdensServico>) =>
  queryOptions({
    queryKey: [...ordensServicoKey, getCompanyId(), 'lista', ...filter],
    queryFn: () => listarOrdensServico(...filter),
  });

/** As with quotes, not kept after its dialog. */
export const ordemServicoQuery = (id: string) =>
  queryOptions({
    queryKey: [...ordensServicoKey, getCompanyId(), id],
    queryFn: () => obterOrdemServico(id),
    gcTime: 0,
  });

/**
 * The fixed text before the quote's id keeps these entries apart from single orders, whose own id
 * stands in that place. No gcTime is set, so unlike a single order the result outlives its dialog
 * for the client's usual time.
 */
export const ordemServicoDoOrcamentoQuery = (orcamentoId: string) =>
  queryOptions({
    queryKey: [...ordensServicoKey, getCompanyId(), 'do orçamento', orcamentoId],
    queryFn: () => obterOrdemServicoDoOrcamento(orcamentoId),
  });

export async function listarOrdensServico(
  search?: string,
  status?: string,
  page = 1,
  limit = 10,
): Promise<OrdemServicoListaPaginada> {
  const params = { ...filledFields({ search, status }), page, limit };
  return (await apiClient.get<OrdemServicoListaPaginada>('/ordens-servico', { params })).data;
}

/** The one that was made from a quote, if any. */
export async function obterOrdemServicoDoOrcamento(orcamento_id: string): Promise<OrdemServico | null> {
  const params = { orcamento_id, page: 1, limit: 1 };
  const { data } = await apiClient.get<Partial<OrdemServicoListaPaginada> | null>('/ordens-servico', { params });
  // Without a match the first row is undefined, which React Query rejects as a query's result, so
  // it becomes null.
  return data?.data?.[0] ?? null;
}

export async function obterOrdemServico(id: string): Promise<OrdemServico> {
  return (await apiClient.get<OrdemServico>(ordemServicoPath(id))).data;
}

export async function criarOrdemServico(ordem: NovaOrdemServico): Promise<OrdemServico> {
  return (await apiClient.post<OrdemServico>('/ordens-servico', ordem)).data;
}

export async function atualizarOrdemServico(
  id: string,
  changes: OrdemServicoEdicao & EditMarks,
): Promise<OrdemServico> {
  // Nulls in the changes go out as they are, since they are what empties a field.
  return (await apiClient.patch<OrdemServico>(ordemServicoPath(id), changes)).data;
}

export async function excluirOrdemServico(id: string): Promise<void> {
  await deleteRecord(ordemServicoPath(id));
}

function ordemServicoPath(id: string): string {
  return `/ordens-servico/${pathSegment(id)}`;
}
