import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../../data/api-client.ts';
import {
  type NotificacoesConfig,
  normalizeNotificacoesConfig,
  type TipoNotificacao,
} from './notificacoes-config-record.ts';

export const notificacoesConfigQuery = () =>
  queryOptions({ queryKey: ['notificacoes-config-empresa'], queryFn: obterNotificacoesConfig });

export async function obterNotificacoesConfig(): Promise<NotificacoesConfig> {
  return normalizeNotificacoesConfig((await apiClient.get('/notificacoes-config')).data);
}

export async function salvarNotificacaoConfig<Tipo extends TipoNotificacao>(
  tipo: Tipo,
  config: NotificacoesConfig[Tipo],
): Promise<NotificacoesConfig[Tipo]> {
  const { data } = await apiClient.put(`/notificacoes-config/${tipo}`, config);
  return normalizeNotificacoesConfig({ [tipo]: data })[tipo];
}
