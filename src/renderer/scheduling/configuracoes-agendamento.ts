/*
 * Reads and saves the scheduling settings at a single server path; what is read has its gaps
 * filled with defaults.
 */
import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../data/api-client.ts';
import { getCompanyId } from '../data/session/session.ts';
import {
  type ConfiguracoesAgendamento,
  normalizeConfiguracoesAgendamento,
} from './configuracoes-agendamento-record.ts';

const PATH = '/agendamentos/configuracoes';

/**
 * The company id is part of the key, so settings cached for one company aren't shown for another.
 */
export const configuracoesAgendamentoQuery = () =>
  queryOptions({
    queryKey: ['agendamento-configuracoes', getCompanyId()],
    queryFn: obterConfiguracoesAgendamento,
  });

export async function obterConfiguracoesAgendamento(): Promise<ConfiguracoesAgendamento> {
  return normalizeConfiguracoesAgendamento((await apiClient.get(PATH)).data);
}

/** Answers the settings as the server keeps them; the link may have changed. */
export async function salvarConfiguracoesAgendamento(
  config: ConfiguracoesAgendamento,
): Promise<Partial<ConfiguracoesAgendamento> | null> {
  // Not normalized, unlike the read: fields may be absent.
  return (await apiClient.post(PATH, config)).data;
}
