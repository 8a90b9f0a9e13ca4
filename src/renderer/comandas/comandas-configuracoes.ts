/*
 * Reads and saves one company's comanda settings over a single endpoint. The query caches the
 * answer under the id of the company in session, so that two companies never share an entry.
 */
import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../data/api-client.ts';
import { getCompanyId } from '../data/session/session.ts';
import type { ComandasConfiguracoes, ComandasConfiguracoesPayload } from './comandas-configuracoes-record.ts';

export const comandasConfiguracoesKey = ['comandas-configuracoes'];

export const comandasConfiguracoesQuery = () =>
  queryOptions({ queryKey: [...comandasConfiguracoesKey, getCompanyId()], queryFn: buscarConfiguracoesComandas });

export async function buscarConfiguracoesComandas(): Promise<ComandasConfiguracoes> {
  return (await apiClient.get<ComandasConfiguracoes>('/comandas/configuracoes')).data;
}

/**
 * The cached settings stay as they were: a caller refreshes them through
 * `comandasConfiguracoesKey`.
 */
export async function salvarConfiguracoesComandas(
  settings: ComandasConfiguracoesPayload,
): Promise<ComandasConfiguracoes> {
  return (await apiClient.put<ComandasConfiguracoes>('/comandas/configuracoes', settings)).data;
}
