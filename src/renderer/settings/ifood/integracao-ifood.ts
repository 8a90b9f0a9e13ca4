import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../../data/api-client.ts';
import { deleteRecord } from '../../data/delete-record.ts';
import { filledFields } from '../../data/filled-fields.ts';
import { pathSegment } from '../../data/path-segment.ts';
import { receivedList } from '../../data/received-list.ts';
import type {
  CredenciaisIfood,
  IntegracaoIfood,
  MotivoCancelamentoIfood,
  SincronizacaoIfood,
  WidgetConfigIfood,
} from './integracao-ifood-record.ts';
import type { LojaIfood, NovaPausaIfood, PausaIfood, StatusLojaIfood, TurnoIfood } from './loja-ifood-record.ts';

const PATH = '/integracoes/ifood';

/** iFood is asked when a screen opens or the user wants it; nothing is kept, repeated or read behind their back. */
const onDemand = { gcTime: 0, retry: false, refetchOnWindowFocus: false, refetchOnReconnect: false };

export const integracaoIfoodQuery = () =>
  queryOptions({ queryKey: ['ifood', 'integracao'], queryFn: obterIntegracaoIfood, ...onDemand });

export const lojaIfoodQuery = () =>
  queryOptions({
    queryKey: ['ifood', 'loja'],
    queryFn: async () => {
      const [loja, status] = await Promise.all([obterLojaIfood(), obterStatusLojaIfood()]);
      return { loja, status };
    },
    ...onDemand,
  });

export const pausasIfoodQuery = () =>
  queryOptions({ queryKey: ['ifood', 'pausas'], queryFn: listarPausasIfood, ...onDemand });

export const horariosIfoodQuery = () =>
  queryOptions({ queryKey: ['ifood', 'horarios'], queryFn: obterHorariosIfood, ...onDemand });

export async function obterIntegracaoIfood(): Promise<IntegracaoIfood> {
  return (await apiClient.get<IntegracaoIfood>(PATH)).data;
}

/** The connection code comes with the next reading of the integration. */
export async function iniciarAutorizacaoIfood(credenciais: CredenciaisIfood = {}): Promise<void> {
  await apiClient.post(`${PATH}/iniciar-autorizacao`, filledFields(credenciais));
}

export async function finalizarAutorizacaoIfood(body: { authorization_code: string }): Promise<IntegracaoIfood> {
  return (await apiClient.post<IntegracaoIfood>(`${PATH}/finalizar-autorizacao`, body)).data;
}

export async function removerIntegracaoIfood(): Promise<void> {
  await deleteRecord(PATH);
}

export async function sincronizarPedidosIfood(): Promise<SincronizacaoIfood> {
  return (await apiClient.post<SincronizacaoIfood>(`${PATH}/sincronizar`)).data;
}

export async function obterWidgetConfigIfood(): Promise<WidgetConfigIfood> {
  return (await apiClient.get<WidgetConfigIfood>(`${PATH}/widget-config`)).data;
}

export async function obterLojaIfood(): Promise<LojaIfood> {
  return (await apiClient.get<LojaIfood>(`${PATH}/merchant`)).data;
}

export async function obterStatusLojaIfood(): Promise<StatusLojaIfood[]> {
  return receivedList((await apiClient.get<StatusLojaIfood[]>(`${PATH}/merchant/status`)).data);
}

export async function listarPausasIfood(): Promise<PausaIfood[]> {
  return receivedList((await apiClient.get<PausaIfood[]>(`${PATH}/merchant/interruptions`)).data);
}

export async function criarPausaIfood(pausa: NovaPausaIfood): Promise<PausaIfood> {
  return (await apiClient.post<PausaIfood>(`${PATH}/merchant/interruptions`, pausa)).data;
}

export async function removerPausaIfood(id: string): Promise<void> {
  await deleteRecord(`${PATH}/merchant/interruptions/${pathSegment(id)}`);
}

export async function obterHorariosIfood(): Promise<TurnoIfood[]> {
  return receivedList((await apiClient.get<TurnoIfood[]>(`${PATH}/merchant/business-hours`)).data);
}

/** Replaces the whole week: a day without a shift is closed. */
export async function salvarHorariosIfood(turnos: TurnoIfood[]): Promise<void> {
  await apiClient.put(`${PATH}/merchant/business-hours`, turnos);
}

/** `pedidoId` is the delivery order's id in this system, not iFood's. */
export async function listarMotivosCancelamentoIfood(pedidoId: string): Promise<MotivoCancelamentoIfood[]> {
  const path = `${PATH}/pedidos/${pathSegment(pedidoId)}/cancellationReasons`;
  return receivedList((await apiClient.get<MotivoCancelamentoIfood[]>(path)).data);
}

export async function cancelarPedidoIfood(pedidoId: string, motivo: MotivoCancelamentoIfood): Promise<void> {
  await apiClient.post(`${PATH}/pedidos/${pathSegment(pedidoId)}/cancel`, { motivo });
}
