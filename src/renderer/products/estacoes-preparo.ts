import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../data/api-client.ts';
import { receivedList } from '../data/received-list.ts';
import { getCompanyId } from '../data/session/session.ts';
import type { PreparationStation } from './cadastros-record.ts';
import { registryCalls } from './registry-calls.ts';

/** Begins the key of every list of stations. */
export const estacoesPreparoKey = ['estacoes-preparo'];

export const estacoesPreparoQuery = (somenteAtivas = false) =>
  queryOptions({
    queryKey: [...estacoesPreparoKey, getCompanyId(), { somenteAtivas }],
    queryFn: () => listarEstacoesPreparo(somenteAtivas),
    staleTime: 60_000,
  });

export async function listarEstacoesPreparo(somenteAtivas = false): Promise<PreparationStation[]> {
  const params = somenteAtivas ? { somenteAtivas: 'true' } : {};
  return receivedList((await apiClient.get<PreparationStation[]>('/estacoes-preparo', { params })).data);
}

/** The server gives a new station its code; a change names it anew, or switches it on or off. */
export const {
  criar: criarEstacaoPreparo,
  editar: editarEstacaoPreparo,
  excluir: excluirEstacaoPreparo,
} = registryCalls<PreparationStation, { nome: string; ativo?: boolean }>('/estacoes-preparo');
