import { queryOptions } from '@tanstack/react-query';
import axios, { CanceledError, isAxiosError, isCancel } from 'axios';
import { mayHaveBeenTaken, refusalMessage } from '../data/api-error.ts';
import { addDays } from '../data/days.ts';
import { hideRequestSecrets } from '../data/failed-request.ts';
import { filledFields } from '../data/filled-fields.ts';
import { pathSegment } from '../data/path-segment.ts';
import { queryClient } from '../data/query-client.ts';
import { getApiBaseUrl, toAbsoluteAssetUrl } from '../data/server-address.ts';
import { getCompanyId, getToken, isOfflineSession } from '../data/session/session.ts';
import {
  type DeliveryOrder,
  type DeliveryOrderFilter,
  type DeliveryOrderStatus,
  deliveryPedidosKey,
} from './pedido-delivery-record.ts';

export const deliveryConfiguracoesKey = ['delivery-configuracoes'];

const TIME_LIMIT_MS = 20_000;

/** Orders live on the server alone: these calls know no offline answers, and a refused one leaves the login alone. */
const deliveryOrdersClient = axios.create({ baseURL: getApiBaseUrl(), timeout: TIME_LIMIT_MS });

deliveryOrdersClient.interceptors.request.use((request) => {
  // The server doesn't know a login that was made without it.
  if (isOfflineSession()) throw new CanceledError(undefined, request);
  if (getToken()) request.headers.set('Authorization', `Bearer ${getToken()}`);
  if (getCompanyId()) request.headers.set('x-company-id', getCompanyId());
  return request;
});
deliveryOrdersClient.interceptors.response.use(undefined, (failure) => {
  if (isAxiosError(failure)) hideRequestSecrets(failure);
  throw failure;
});

export const deliveryPedidosApi = {
  listarPedidos,
  buscarPedidoPorId,
  aceitarPedido,
  recusarPedido,
  atualizarStatusPedido,
  deletarPedido,
};

const REFRESH_MS = 5000;

/** The orders of a day, yyyy-mm-dd. They are asked for again and again, also behind other windows, so that none is missed. */
export const deliveryPedidosQuery = (data: string) =>
  queryOptions({
    queryKey: [...deliveryPedidosKey, data, getCompanyId()],
    queryFn: () => listarPedidos({ data }),
    staleTime: 0,
    gcTime: 60_000,
    // The next refresh comes sooner, and a failure is told at once.
    retry: false,
    refetchInterval: REFRESH_MS,
    refetchIntervalInBackground: true,
    refetchOnMount: 'always',
    refetchOnWindowFocus: 'always',
    refetchOnReconnect: 'always',
  });

/** Hands over every list of orders that is read or changed on this screen, until what it answers is called. */
export function watchOrderLists(take: (orders: readonly DeliveryOrder[]) => void): () => void {
  return queryClient.getQueryCache().subscribe((event) => {
    if (event.type !== 'updated' || event.action.type !== 'success') return;
    if (event.query.queryKey[0] === deliveryPedidosKey[0]) take(event.query.state.data as DeliveryOrder[]);
  });
}

/** The days whose orders the alarm reads. An order can wait longer: the panel reads two more days. */
export const daysOfWaitingOrders = (today: string): [today: string, yesterday: string] => [today, addDays(today, -1)];

async function listarPedidos(filter: DeliveryOrderFilter = {}): Promise<DeliveryOrder[]> {
  const { status, cliente_id, data, data_inicio, data_fim } = filter;
  const params = filledFields({ status, cliente_id, data, data_inicio, data_fim });
  try {
    const answer = await deliveryOrdersClient.get<DeliveryOrder[] | null>('/delivery/pedidos', { params });
    return (answer.data || []).map(absolutizeOrderItemImages);
  } catch (error) {
    console.error('Erro ao listar pedidos:', error);
    throw new Error('Não foi possível listar os pedidos');
  }
}

async function buscarPedidoPorId(id: string): Promise<DeliveryOrder> {
  try {
    const { data } = await deliveryOrdersClient.get<DeliveryOrder>(orderPath(id));
    return absolutizeOrderItemImages(data);
  } catch (error) {
    console.error('Erro ao buscar pedido:', error);
    throw new Error('Pedido não encontrado');
  }
}

async function aceitarPedido(id: string): Promise<DeliveryOrder> {
  try {
    const { data } = await deliveryOrdersClient.post<DeliveryOrder>(`${orderPath(id)}/aceitar`);
    return absolutizeOrderItemImages(data);
  } catch (error) {
    console.error('Erro ao aceitar pedido:', error);
    throw stepFailure(error, 'Não foi possível aceitar o pedido');
  }
}

async function recusarPedido(id: string, motivo?: string): Promise<DeliveryOrder> {
  try {
    const body = { motivo_recusa: motivo || 'Recusado pelo operador' };
    const { data } = await deliveryOrdersClient.post<DeliveryOrder>(`${orderPath(id)}/recusar`, body);
    return absolutizeOrderItemImages(data);
  } catch (error) {
    console.error('Erro ao recusar pedido:', error);
    throw stepFailure(error, 'Não foi possível recusar o pedido');
  }
}

async function atualizarStatusPedido(
  id: string,
  novo_status: DeliveryOrderStatus,
  motivo?: string,
): Promise<DeliveryOrder> {
  try {
    const body = { novo_status, ...(motivo && { motivo }) };
    const { data } = await deliveryOrdersClient.patch<DeliveryOrder>(`${orderPath(id)}/status`, body);
    return absolutizeOrderItemImages(data);
  } catch (error) {
    console.error('Erro ao atualizar status:', error);
    throw stepFailure(error, 'Não foi possível atualizar o status');
  }
}

/** Of a step that the server may have taken all the same. */
export class UnansweredStep extends Error {
  override message = 'O servidor não respondeu a tempo. Confira o status do pedido antes de tentar de novo.';
}

export function stepFailure(error: unknown, fallback: string): Error {
  const reason = refusalMessage(error, '');
  const isUnanswered = !reason && !isCancel(error) && mayHaveBeenTaken(error);
  return isUnanswered ? new UnansweredStep('', { cause: error }) : new Error(reason || fallback);
}

async function deletarPedido(id: string): Promise<void> {
  try {
    await deliveryOrdersClient.delete(orderPath(id));
  } catch (error) {
    console.error('Erro ao deletar pedido:', error);
    throw new Error(refusalMessage(error, 'Não foi possível deletar o pedido'));
  }
}

const orderPath = (id: string) => `/delivery/pedidos/${pathSegment(id)}`;

/** Tells the server that someone has seen the new orders; returns how many are still unseen, 0 when it can't be told. */
export async function marcarPedidosVisualizados(): Promise<number> {
  try {
    const { data } = await deliveryOrdersClient.post<{ count?: number }>(
      '/delivery/pedidos/notificacoes/visualizar',
      {},
    );
    return data?.count ?? 0;
  } catch (error) {
    console.error('Erro ao marcar pedidos visualizados:', error);
    return 0;
  }
}

function absolutizeOrderItemImages(pedido: DeliveryOrder): DeliveryOrder {
  if (!Array.isArray(pedido?.itens)) return pedido;
  const itens = pedido.itens.map((item) => ({ ...item, url_imagem: toAbsoluteAssetUrl(item.url_imagem) }));
  return { ...pedido, itens };
}
