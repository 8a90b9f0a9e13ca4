/*
 * Reads and saves the settings for contract expiry messages. Both directions normalize the answer,
 * so an empty one still yields a full record: switched off, 3 days before, no own message.
 */
import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../data/api-client.ts';
import { type NotificacoesContratoConfig, normalizeNotificacoesContrato } from './notificacoes-contrato-record.ts';

const PATH = '/contratos/configuracoes/notificacoes';

/**
 * The dialog also takes its key from here to refresh the settings after a save.
 */
export const notificacoesContratoQuery = () =>
  queryOptions({ queryKey: ['contrato-notificacoes-config'], queryFn: obterNotificacoesContrato });

export async function obterNotificacoesContrato(): Promise<NotificacoesContratoConfig> {
  return normalizeNotificacoesContrato((await apiClient.get(PATH)).data);
}

export async function salvarNotificacoesContrato(
  config: NotificacoesContratoConfig,
): Promise<NotificacoesContratoConfig> {
  return normalizeNotificacoesContrato((await apiClient.post(PATH, config)).data);
}
