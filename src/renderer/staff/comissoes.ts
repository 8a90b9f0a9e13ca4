/*
 * Reads and writes staff commissions, advances and commission ranges over the HTTP API, and wraps
 * some of the reads in react-query options. A query function pairs a cache key with one of the
 * fetching functions further down, which can also be called directly. Commission and advance keys
 * begin with `comissoesKey` and the company id, while the ranges are cached under a root of their
 * own. The writes name no query key, so refreshing cached reads after one is left to the code that
 * calls them.
 */
import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../data/api-client.ts';
import { deleteRecord } from '../data/delete-record.ts';
import { pathSegment } from '../data/path-segment.ts';
import { getCompanyId } from '../data/session/session.ts';
import { normalizeColaborador } from './colaborador-record.ts';
import { colaboradorPath } from './colaboradores.ts';
import type {
  ComissaoAPagar,
  ComissaoExtra,
  ComissaoFaturamentoTotal,
  ComissaoPaga,
  DetalhePagamentoComissao,
  FaixaComissao,
  ItemComissao,
  PagamentoComissaoItem,
  ValeColaborador,
  ValePayload,
} from './comissao-record.ts';

/** Of all that a payment or an advance changes. */
export const comissoesKey = ['comissoes'];

/**
 * The key is built on each call, so it carries the company id current at that moment, and rows
 * cached for one company are not shown for another.
 */
export const comissoesAPagarQuery = () =>
  queryOptions({ queryKey: [...comissoesKey, getCompanyId(), 'a-pagar'], queryFn: listarComissoesAPagar });

export const comissoesPagasQuery = () =>
  queryOptions({ queryKey: [...comissoesKey, getCompanyId(), 'pagas'], queryFn: listarComissoesPagas });

/** What one member has to receive in commissions. */
export const totalComissoesAPagarQuery = (id: string) =>
  queryOptions({
    queryKey: [...comissoesKey, getCompanyId(), 'total', id],
    queryFn: () => calcularTotalComissoesAPagar(id),
  });

/**
 * `payment` is part of the key as a whole. react-query hashes keys by value, so an equal object
 * built anew on each render, such as `{ comissao_id: '7' }`, still finds the same entry.
 */
export const detalhesPagamentoQuery = (id: string, payment: PagamentoProcurado) =>
  queryOptions({
    queryKey: [...comissoesKey, getCompanyId(), 'detalhes', id, payment],
    queryFn: () => listarDetalhesPagamentos(id, payment),
  });

/**
 * Each distinct filter has its own cache entry. Invalidating `comissoesKey` reaches them all,
 * because react-query matches keys by their beginning.
 */
export const valesQuery = (filter: ValesFilter) =>
  queryOptions({
    queryKey: [...comissoesKey, getCompanyId(), 'vales', filter],
    queryFn: () => listarValesColaborador(filter),
  });

/**
 * This key lies outside `comissoesKey`, so invalidating the commissions does not reload the
 * ranges; after a change to them, `colaborador-faixas-comissao` is the key to invalidate.
 */
export const faixasComissaoQuery = (id: string) =>
  queryOptions({ queryKey: ['colaborador-faixas-comissao', id], queryFn: () => listarFaixasComissao(id) });

/** Absent fields don't count. */
export interface ValesFilter {
  colaborador_id?: string;
  /** yyyy-mm-dd */
  data_inicio?: string;
  data_fim?: string;
}

/** By its id, else by its day. */
export interface PagamentoProcurado {
  comissao_id?: string;
  data_pagamento?: string;
}

/** One row for each member who has something to receive. */
export async function listarComissoesAPagar(): Promise<ComissaoAPagar[]> {
  // `map` also passes an index and the array, so a second parameter added to
  // `normalizeColaborador` would be filled with the row's position here.
  return (await apiClient.get<ComissaoAPagar[]>('/colaboradores/comissoes-a-pagar')).data.map(normalizeColaborador);
}

export async function listarComissoesPagas(): Promise<ComissaoPaga[]> {
  return (await apiClient.get<ComissaoPaga[]>('/colaboradores/comissoes-pagas')).data.map(normalizeColaborador);
}

/** `total_comissoes` is in reais. */
export async function calcularTotalComissoesAPagar(id: string): Promise<{ total_comissoes: number }> {
  return (await apiClient.get<{ total_comissoes: number }>(`${colaboradorPath(id)}/total-comissoes`)).data;
}

export async function listarServicosVenda(id: string): Promise<ItemComissao[]> {
  return (await apiClient.get<ItemComissao[]>(`${colaboradorPath(id)}/servicos-venda`)).data;
}

export async function listarProdutosVenda(id: string): Promise<ItemComissao[]> {
  return (await apiClient.get<ItemComissao[]>(`${colaboradorPath(id)}/produtos-venda`)).data;
}

export async function listarComissoesExtras(id: string): Promise<ComissaoExtra[]> {
  return (await apiClient.get<ComissaoExtra[]>(`${colaboradorPath(id)}/comissoes-extras`)).data;
}

export async function obterComissaoFaturamentoTotal(id: string): Promise<ComissaoFaturamentoTotal> {
  return (await apiClient.get<ComissaoFaturamentoTotal>(`${colaboradorPath(id)}/comissao-faturamento-total`)).data;
}

/** The first answer's `pagamento_id` goes into the payment's other lines. */
export async function registrarPagamentoComissao(line: PagamentoComissaoItem): Promise<{ pagamento_id?: string }> {
  // One line goes out per call. A payment of three lines takes three calls, and the first has to
  // finish before the others can carry its id.
  return (await apiClient.post<{ pagamento_id?: string }>('/colaboradores/registrar-pagamento-comissao', line)).data;
}

/** Takes the advances off a payment. */
export async function aplicarDescontoValesColaborador(
  id: string,
  valor_centavos: number,
  vale_ids: readonly string[],
  pagamento_id: string | undefined,
): Promise<unknown> {
  // The amount is in centavos, unlike `total_comissoes`: 25.50 reais goes in as 2550. An undefined
  // `pagamento_id` drops out when the body is turned into JSON.
  const discount = { valor_centavos, vale_ids, pagamento_id };
  return (await apiClient.post(`${colaboradorPath(id)}/vales/aplicar-desconto`, discount)).data;
}

/** What was paid can be paid again afterwards. */
export async function cancelarPagamentosColaborador(id: string, fields: { comissao_id: string }): Promise<unknown> {
  return (await apiClient.patch(`${colaboradorPath(id)}/cancelar-pagamentos`, fields)).data;
}

/**
 * `payment` goes out as query parameters. Both of its fields are optional and nothing here checks
 * that one is filled, so that is up to the caller.
 */
export async function listarDetalhesPagamentos(
  id: string,
  payment: PagamentoProcurado,
): Promise<DetalhePagamentoComissao[]> {
  const path = `${colaboradorPath(id)}/detalhes-pagamentos`;
  return (await apiClient.get<DetalhePagamentoComissao[]>(path, { params: payment })).data;
}

export async function listarValesColaborador(filter: ValesFilter = {}): Promise<ValeColaborador[]> {
  const { data } = await apiClient.get<ValeColaborador[]>('/colaboradores/vales', { params: filter });
  return data.map(normalizeColaborador);
}

export async function emitirValeColaborador(vale: ValePayload): Promise<ValeColaborador> {
  // The new advance gets the same normalizing as the rows of `listarValesColaborador`, so a caller
  // can treat both alike.
  return normalizeColaborador((await apiClient.post<ValeColaborador>('/colaboradores/vales', vale)).data);
}

export async function excluirValeColaborador(valeId: string): Promise<void> {
  await deleteRecord(`/colaboradores/vales/${pathSegment(valeId)}`);
}

export async function listarFaixasComissao(id: string): Promise<FaixaComissao[]> {
  // The body may be null; it becomes an empty list so that callers can loop over the result
  // without a check.
  return (await apiClient.get<FaixaComissao[] | null>(faixasPath(id))).data || [];
}

/**
 * The answer is typed `unknown`, so a caller who needs the new range's id gets it by reading the
 * list again.
 */
export async function criarFaixaComissao(
  id: string,
  range: Pick<FaixaComissao, 'valor_limite_centavos' | 'percentual'>,
): Promise<unknown> {
  return (await apiClient.post(faixasPath(id), range)).data;
}

/**
 * `changes` holds just the fields to alter. The range's id is barred from it because the path
 * already says which range is meant.
 */
export async function atualizarFaixaComissao(
  id: string,
  faixaId: string,
  changes: Partial<Omit<FaixaComissao, 'id'>>,
): Promise<unknown> {
  return (await apiClient.patch(`${faixasPath(id)}/${pathSegment(faixaId)}`, changes)).data;
}

export async function removerFaixaComissao(id: string, faixaId: string): Promise<void> {
  await deleteRecord(`${faixasPath(id)}/${pathSegment(faixaId)}`);
}

/**
 * Shared by the four range calls: reading and creating use this path as it is, changing and
 * removing add the range's id to it.
 */
function faixasPath(id: string): string {
  return `${colaboradorPath(id)}/faixas-comissao`;
}
