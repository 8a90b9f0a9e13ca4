/*
 * Reads and saves the settings for appointment messages. Both ways pass the server's answer
 * through `normalizeNotificacoesAgendamento`, so callers get every field filled.
 */
import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../data/api-client.ts';
import {
  type NotificacoesAgendamentoConfig,
  normalizeNotificacoesAgendamento,
} from './notificacoes-agendamento-record.ts';

const PATH = '/agendamentos/configuracoes/notificacoes';

export const notificacoesAgendamentoQuery = () =>
  queryOptions({ queryKey: ['agendamento-notificacoes-config'], queryFn: obterNotificacoesAgendamento });

export async function obterNotificacoesAgendamento(): Promise<NotificacoesAgendamentoConfig> {
  return normalizeNotificacoesAgendamento((await apiClient.get(PATH)).data);
}

export async function salvarNotificacoesAgendamento(
  config: NotificacoesAgendamentoConfig,
): Promise<NotificacoesAgendamentoConfig> {
  // Returns what the server answered, not `config`. A field missing from the answer takes its
  // default, such as [30] for the presets.
  return normalizeNotificacoesAgendamento((await apiClient.post(PATH, config)).data);
}
