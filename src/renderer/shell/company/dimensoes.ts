import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../../data/api-client.ts';
import type { DimensaoCidade, DimensaoEstado } from './dimensoes-record.ts';

const MINUTE_MS = 60_000;

export const estadosQuery = (pais_codigo = 'BRA') =>
  queryOptions({
    queryKey: ['estados', pais_codigo],
    queryFn: () => listarEstados(pais_codigo),
    staleTime: 60 * MINUTE_MS,
  });

/** Asks nothing before a state is known. */
export const cidadesQuery = (estado_uf: string | undefined) =>
  queryOptions({
    queryKey: ['cidades', estado_uf],
    queryFn: () => listarCidades(estado_uf ?? ''),
    enabled: Boolean(estado_uf),
    staleTime: 30 * MINUTE_MS,
  });

export async function listarEstados(pais_codigo = 'BRA'): Promise<DimensaoEstado[]> {
  return (await apiClient.get<DimensaoEstado[]>('/dimensoes/estados', { params: { pais_codigo } })).data;
}

export async function listarCidades(estado_uf: string, busca?: string): Promise<DimensaoCidade[]> {
  return (await apiClient.get<DimensaoCidade[]>('/dimensoes/cidades', { params: { estado_uf, busca } })).data;
}
