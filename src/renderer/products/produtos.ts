import { queryOptions } from '@tanstack/react-query';
import { isAxiosError } from 'axios';
import { apiClient } from '../data/api-client.ts';
import { deleteRecord } from '../data/delete-record.ts';
import { pathSegment } from '../data/path-segment.ts';
import { receivedList } from '../data/received-list.ts';
import { getCompanyId } from '../data/session/session.ts';
import { respelledBarcode } from './barcode-rules.ts';
import {
  type DisponibilidadeProduto,
  normalizeProduto,
  type Produto,
  type ProdutoEnviado,
  type ProdutoFiltros,
  type ProdutoListaPaginada,
  type ProdutoRecebido,
  type ResumoProdutos,
  toApiProduto,
  toApiProdutoAlterado,
} from './produto-record.ts';

/** Begins the key of every answer about products. */
export const produtosKey = ['produtos'];

export const produtosQuery = (search = '', page = 1, perPage = 30, filtros: ProdutoFiltros = {}, timeout?: number) =>
  queryOptions({
    queryKey: [...produtosKey, getCompanyId(), 'lista', { ...filtros, search, page, perPage }],
    queryFn: () => listarProdutosPaginado(search, page, perPage, filtros, timeout),
  });

/** Of the whole search, whichever page is shown. */
export const resumoProdutosQuery = (search: string, filtros: ProdutoFiltros) =>
  queryOptions({
    queryKey: [...produtosKey, getCompanyId(), 'resumo', { ...filtros, search }],
    queryFn: () => resumirProdutos(search, filtros),
    retry: false,
  });

export const produtoQuery = (id: string) =>
  queryOptions({ queryKey: [...produtosKey, getCompanyId(), 'produto', id], queryFn: () => buscarProdutoPorId(id) });

export const tamanhosProdutosQuery = () =>
  queryOptions({ queryKey: [...produtosKey, getCompanyId(), 'tamanhos'], queryFn: listarTamanhosProdutos });

/** For searches that show one list without pages. */
export async function listarProdutos(search?: string, page = 1, perPage = 200, timeout?: number): Promise<Produto[]> {
  type Answer = ProdutoRecebido[] | { data?: ProdutoRecebido[] | null } | null;
  const { data } = await apiClient.get<Answer>('/produtos', { params: { search, page, perPage }, timeout });
  return receivedList(Array.isArray(data) ? data : data?.data).map(normalizeProduto);
}

export async function listarProdutosPaginado(
  search?: string,
  page = 1,
  perPage = 30,
  filtros: ProdutoFiltros = {},
  timeout?: number,
): Promise<ProdutoListaPaginada> {
  type Answer = Partial<Omit<ProdutoListaPaginada, 'data'>> & { data?: ProdutoRecebido[] };
  const params = { ...filtros, search, page, perPage };
  const { data: answer } = await apiClient.get<Answer>('/produtos', { params, timeout });
  return {
    data: receivedList(answer?.data).map(normalizeProduto),
    page: answer?.page || page,
    perPage: answer?.perPage || perPage,
    total: answer?.total || 0,
  };
}

/** Null from a server that counts nothing. */
async function resumirProdutos(search: string, filtros: ProdutoFiltros): Promise<ResumoProdutos | null> {
  const params = { ...filtros, search, page: 1, perPage: 1, resumo: true };
  return (await apiClient.get<{ resumo?: ResumoProdutos }>('/produtos', { params })).data?.resumo ?? null;
}

/** The sizes in use. */
export async function listarTamanhosProdutos(): Promise<string[]> {
  return receivedList((await apiClient.get<{ data?: string[] }>('/produtos/tamanhos')).data?.data);
}

export async function buscarProdutoPorId(id: string): Promise<Produto> {
  const { data } = await apiClient.get<ProdutoRecebido | null>(productPath(id));
  // The local mirror answers null for a product that it doesn't have.
  if (!data) throw new Error('Produto não encontrado.');
  return normalizeProduto(data);
}

/** Finds a barcode, an internal code or a scale label; fails with status 404 when no product has the code. */
export async function buscarProdutoPorCodigoBarras(codigo: string, timeout?: number): Promise<Produto | null> {
  const respelled = respelledBarcode(codigo);
  try {
    const found = await lookUpBarcode(codigo, timeout);
    if (found || !respelled) return found;
  } catch (error) {
    if (!respelled || !isAxiosError(error) || error.response?.status !== 404) throw error;
  }
  return lookUpBarcode(respelled, timeout);
}

async function lookUpBarcode(codigo: string, timeout?: number): Promise<Produto | null> {
  const path = `/produtos/barcode/${pathSegment(codigo)}`;
  const { data } = await apiClient.get<{ data?: ProdutoRecebido | null }>(path, { timeout });
  return data?.data ? normalizeProduto(data.data) : null;
}

export async function criarProduto(produto: ProdutoEnviado): Promise<Produto> {
  return normalizeProduto((await apiClient.post<ProdutoRecebido>('/produtos', toApiProduto(produto))).data);
}

/** What isn't given stays as it is. */
export async function editarProduto(id: string, changes: ProdutoEnviado): Promise<Produto> {
  return normalizeProduto(
    (await apiClient.patch<ProdutoRecebido>(productPath(id), toApiProdutoAlterado(changes))).data,
  );
}

export async function excluirProduto(id: string): Promise<void> {
  await deleteRecord(productPath(id));
}

/** What is free of each product over a rental period; the contract that is being edited doesn't count against itself. */
export async function consultarDisponibilidadeProdutos(periodo: {
  produto_ids: string[];
  data_inicio: string;
  data_fim: string;
  contrato_id: string | null;
}): Promise<DisponibilidadeProduto[]> {
  return receivedList((await apiClient.post<DisponibilidadeProduto[]>('/produtos/disponibilidade', periodo)).data);
}

function productPath(id: string): string {
  return `/produtos/${pathSegment(id)}`;
}
