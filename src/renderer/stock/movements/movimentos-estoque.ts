import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../../data/api-client.ts';
import { pathSegment } from '../../data/path-segment.ts';
import { receivedList } from '../../data/received-list.ts';
import type { MovimentoEstoque, MovimentoEstoquePayload } from './movimentos-estoque-record.ts';

/** Every sale at any station adds a movement, so the list is kept only while it is shown. */
export const movimentosEstoqueQuery = (produtoId: string) =>
  queryOptions({ queryKey: ['movimentos', produtoId], queryFn: () => listarMovimentosEstoque(produtoId), gcTime: 0 });

/** Newest first. */
export async function listarMovimentosEstoque(produtoId: string): Promise<MovimentoEstoque[]> {
  return receivedList((await apiClient.get<MovimentoEstoque[]>(`/estoque/movimentos/${pathSegment(produtoId)}`)).data);
}

export async function criarMovimentoEstoque(movimento: MovimentoEstoquePayload): Promise<unknown> {
  return (await apiClient.post('/estoque/movimentos', movimento)).data;
}
