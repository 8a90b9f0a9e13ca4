import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../../data/api-client.ts';
import { pathSegment } from '../../data/path-segment.ts';
import { receivedList } from '../../data/received-list.ts';
import type { MovimentoEstoque, MovimentoEstoquePayload } from './movimentos-estoque-record.ts';

/** Every sale at any station adds a movement, so the list is kept only while it is shown. */
export const movimentosEstoqueQuery = (produtoId: string) =>
  queryOptions({ queryKey: ['movimentos', produtoId], queryFn: () => listarMovimentosEstoque(produtoId), gcTime: 0 });

/** Newest first. With a reason, years of other movements needn't come along; a server may send them all the same. */
export async function listarMovimentosEstoque(produtoId: string, motivo?: string): Promise<MovimentoEstoque[]> {
  const path = `/estoque/movimentos/${pathSegment(produtoId)}`;
  return receivedList((await apiClient.get<MovimentoEstoque[]>(path, { params: { motivo } })).data);
}

export async function criarMovimentoEstoque(movimento: MovimentoEstoquePayload): Promise<unknown> {
  return (await apiClient.post('/estoque/movimentos', movimento)).data;
}
