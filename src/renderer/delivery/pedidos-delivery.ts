import axios from 'axios';
import { pathSegment } from '../data/path-segment.ts';
import { getApiBaseUrl, toAbsoluteAssetUrl } from '../data/server-address.ts';
import { getCompanyId, getToken } from '../data/session/session.ts';
import type { DeliveryOrder } from './pedido-delivery-record.ts';

/** Of the lists of orders. */
export const deliveryPedidosKey = ['delivery-pedidos'];

export const deliveryConfiguracoesKey = ['delivery-configuracoes'];

/** Orders live on the server alone: these calls know no offline answers, and a refused one leaves the login alone. */
const deliveryOrdersClient = axios.create({ baseURL: getApiBaseUrl() });

deliveryOrdersClient.interceptors.request.use((request) => {
  if (getToken()) request.headers.set('Authorization', `Bearer ${getToken()}`);
  if (getCompanyId()) request.headers.set('x-company-id', getCompanyId());
  return request;
});

export const deliveryPedidosApi = { buscarPedidoPorId };

async function buscarPedidoPorId(id: string): Promise<DeliveryOrder> {
  try {
    const { data } = await deliveryOrdersClient.get<DeliveryOrder>(`/delivery/pedidos/${pathSegment(id)}`);
    return absolutizeOrderItemImages(data);
  } catch (error) {
    console.error('Erro ao buscar pedido:', error);
    throw new Error('Pedido não encontrado');
  }
}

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
