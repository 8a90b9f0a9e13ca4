import { queryOptions } from '@tanstack/react-query';
import { isAxiosError } from 'axios';
import { apiClient } from '../data/api-client.ts';
import { deleteRecord } from '../data/delete-record.ts';
import { pathSegment } from '../data/path-segment.ts';
import { receivedList } from '../data/received-list.ts';
import { getCompanyId } from '../data/session/session.ts';
import {
  normalizeProduto,
  type Produto,
  type ProdutoRecebido,
  type Promocao,
  type PromocaoPayload,
} from './produto-record.ts';
import { produtosKey } from './produtos.ts';

export const produtosEmPromocaoQuery = () =>
  queryOptions({ queryKey: [...produtosKey, getCompanyId(), 'promocoes'], queryFn: listarProdutosEmPromocao });

/** Read once for each opening of its form. */
export const promocaoProdutoQuery = (produtoId: string) =>
  queryOptions({
    queryKey: ['promocao', produtoId],
    queryFn: () => buscarPromocaoProduto(produtoId),
    gcTime: 0,
    retry: false,
    refetchOnWindowFocus: false,
    refetchOnReconnect: false,
  });

export async function listarProdutosEmPromocao(): Promise<Produto[]> {
  return receivedList((await apiClient.get<ProdutoRecebido[]>('/produtos/promocoes')).data).map(normalizeProduto);
}

/** Null when the product has none. */
export async function buscarPromocaoProduto(produtoId: string): Promise<Promocao | null> {
  try {
    return (await apiClient.get<{ promocao?: Promocao | null }>(promotionOf(produtoId))).data.promocao ?? null;
  } catch (error) {
    if (isAxiosError(error) && error.response?.status === 404) return null;
    throw error;
  }
}

export async function criarPromocaoProduto(produtoId: string, promocao: PromocaoPayload): Promise<unknown> {
  return (await apiClient.post(promotionOf(produtoId), promocao)).data;
}

export async function atualizarPromocao(promocaoId: string, promocao: PromocaoPayload): Promise<unknown> {
  return (await apiClient.put(promotionPath(promocaoId), promocao)).data;
}

export async function desativarPromocao(promocaoId: string): Promise<void> {
  await deleteRecord(promotionPath(promocaoId));
}

function promotionOf(produtoId: string): string {
  return `/produtos/${pathSegment(produtoId)}/promocao`;
}

function promotionPath(promocaoId: string): string {
  return `/produtos/promocao/${pathSegment(promocaoId)}`;
}
