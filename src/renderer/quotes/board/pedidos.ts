/*
 * Reads and writes pedidos and their statuses through the API, and defines the cache keys under
 * which they are kept. Pedidos that come back pass through normalizePedido, so callers get the
 * same shape from a list, a single read or a write. The writes leave the cache alone: whoever
 * calls them refreshes the two keys, or changes the lists already read with changeListedPedidos.
 */
import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../../data/api-client.ts';
import { deleteRecord } from '../../data/delete-record.ts';
import { filledFields } from '../../data/filled-fields.ts';
import { pathSegment } from '../../data/path-segment.ts';
import { queryClient } from '../../data/query-client.ts';
import { getCompanyId } from '../../data/session/session.ts';
import {
  type NovoPedido,
  type NovoStatusPedido,
  normalizePedido,
  type Pedido,
  type PedidoRecebido,
  type StatusPedido,
} from './pedido-record.ts';

/** Of every list of pedidos. */
export const pedidosKey = ['pedidos'];

/** Of the board's columns. */
export const statusPedidosKey = ['statusPedidos'];

/**
 * The order of the key matters. Starting with pedidosKey lets a refresh of that key reach every
 * list, the company id keeps the lists of two companies apart, and 'lista' is what
 * changeListedPedidos matches on. The filters come last, so each set of them has its own entry.
 */
export const pedidosQuery = (filters: PedidoFilters) =>
  queryOptions({
    queryKey: [...pedidosKey, getCompanyId(), 'lista', filters],
    queryFn: () => listPedidos(filters),
  });

/**
 * Has no filters in its key, so the page and the status manager share one entry for each company.
 */
export const statusPedidosQuery = () =>
  queryOptions({ queryKey: [...statusPedidosKey, getCompanyId()], queryFn: listOrderStatuses });

export interface PedidoFilters {
  /** In customer, phone and description. */
  search?: string;
  data_inicio?: string;
  data_fim?: string;
  status_id?: string;
  status_codigo?: string;
  colaborador_id?: string;
  cliente_id?: string;
  page?: number;
  perPage?: number;
}

export interface PedidoLista {
  data: Pedido[];
  page: number;
  perPage: number;
  total: number;
}

/** Unfinished ones first, then the newest. */
export async function listPedidos(filters: PedidoFilters = {}): Promise<PedidoLista> {
  const { data: answer } = await apiClient.get<Partial<PedidoLista> & { data?: PedidoRecebido[] }>('/pedidos', {
    params: filledFields(filters),
  });
  // An answer without a body, or with parts left out, becomes a valid empty list: no rows, page 1,
  // 50 per page and a total of 0.
  return {
    data: (answer?.data ?? []).map(normalizePedido),
    page: answer?.page ?? 1,
    perPage: answer?.perPage ?? 50,
    total: answer?.total ?? 0,
  };
}

export async function getPedido(id: string): Promise<Pedido> {
  return normalizePedido((await apiClient.get<PedidoRecebido>(pedidoPath(id))).data);
}

export async function createPedido(pedido: NovoPedido): Promise<Pedido> {
  return normalizePedido((await apiClient.post<PedidoRecebido>('/pedidos', pedido)).data);
}

/** `status` is a status's code. */
export async function updatePedido(
  id: string,
  changes: Partial<NovoPedido> & Partial<Pick<Pedido, 'orcamento_id' | 'status'>>,
): Promise<Pedido> {
  // Sends just the fields in `changes`, and returns the pedido as the server answers it.
  return normalizePedido((await apiClient.patch<PedidoRecebido>(pedidoPath(id), changes)).data);
}

export async function deletePedido(id: string): Promise<void> {
  await deleteRecord(pedidoPath(id));
}

/** Changes pedidos in the lists that have been read, until they are read again. */
export function changeListedPedidos(change: (pedido: Pedido) => Pedido): void {
  // The key is a prefix, so this reaches the lists of all filters for the current company. An
  // entry without data returns undefined, which leaves it as it is. `change` has to return a new
  // object for a pedido that differs and must not alter the one it gets, since the cache still
  // holds that. Rows are replaced but never moved or dropped, even where they no longer fit the
  // list's filter.
  queryClient.setQueriesData<PedidoLista>(
    { queryKey: [...pedidosKey, getCompanyId(), 'lista'] },
    (list) => list && { ...list, data: list.data.map(change) },
  );
}

/** Hidden and deleted ones too. */
export async function listOrderStatuses(): Promise<StatusPedido[]> {
  // A null answer gives an empty list. The statuses are returned as received, so their optional
  // fields may be absent and readers have to allow for that.
  return (await apiClient.get<StatusPedido[] | null>('/pedidos/status')).data ?? [];
}

export async function createOrderStatus(status: NovoStatusPedido): Promise<void> {
  await apiClient.post('/pedidos/status', status);
}

export async function updateOrderStatus(id: string, status: NovoStatusPedido): Promise<void> {
  await apiClient.put(statusPath(id), status);
}

export async function deleteOrderStatus(id: string): Promise<void> {
  await deleteRecord(statusPath(id));
}

/** `ids` are those of the columns shown, from the left. */
export async function reorderOrderStatuses(ids: readonly string[]): Promise<void> {
  // Positions start at 1 while indexes start at 0: the ids a, b, c are sent with ordem 1, 2 and 3.
  // Columns that are not shown are not in the request.
  await apiClient.put('/pedidos/status-ordem', {
    ordem: ids.map((status_id, index) => ({ status_id, ordem: index + 1 })),
  });
}

function pedidoPath(id: string): string {
  return `/pedidos/${pathSegment(id)}`;
}

function statusPath(id: string): string {
  return `/pedidos/status/${pathSegment(id)}`;
}
