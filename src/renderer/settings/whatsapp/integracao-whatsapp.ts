import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../../data/api-client.ts';
import { pathSegment } from '../../data/path-segment.ts';
import type { AlertaWhatsapp, ConexaoWhatsapp, NovaConexaoWhatsapp } from './integracao-whatsapp-record.ts';

/** Of the status and the alert: connecting and disconnecting change both. */
export const whatsappKey = ['integracao-whatsapp'];

/** Never kept and never retried: the phone can drop the link at any time, and a failure counts as not connected. */
export const statusWhatsappQuery = () =>
  queryOptions({ queryKey: [...whatsappKey, 'status'], queryFn: obterStatusWhatsapp, gcTime: 0, retry: false });

export async function obterStatusWhatsapp(): Promise<ConexaoWhatsapp> {
  return (await apiClient.get<ConexaoWhatsapp>('/integracao-whatsapp/status')).data;
}

export async function obterAlertaWhatsapp(): Promise<AlertaWhatsapp> {
  return (await apiClient.get<AlertaWhatsapp>('/integracao-whatsapp/alerta')).data;
}

export async function criarConexaoWhatsapp(): Promise<NovaConexaoWhatsapp> {
  const body = { nome_conexao: 'WhatsApp do Usuário' };
  return (await apiClient.post<NovaConexaoWhatsapp>('/integracao-whatsapp/criar-conexao', body)).data;
}

export async function desconectarWhatsapp(id: string): Promise<void> {
  await apiClient.post(`/integracao-whatsapp/${pathSegment(id)}/desconectar`);
}
