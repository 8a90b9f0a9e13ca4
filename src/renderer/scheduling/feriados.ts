/*
 * Lists, creates and deletes the days off through the API, with a query that wraps the list for
 * React Query.
 */
import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../data/api-client.ts';
import { deleteRecord } from '../data/delete-record.ts';
import { pathSegment } from '../data/path-segment.ts';
import { getCompanyId } from '../data/session/session.ts';
import type { Feriado } from './feriado-record.ts';

const PATH = '/agendamentos/configuracoes/feriados';

/**
 * The company's id is part of the key, so each company's list is cached apart. It is a function so
 * that the id is read at every call.
 */
export const feriadosQuery = () =>
  queryOptions({ queryKey: ['agendamento-feriados', getCompanyId()], queryFn: listarFeriados });

export async function listarFeriados(): Promise<Feriado[]> {
  return (await apiClient.get<Feriado[]>(PATH)).data;
}

export async function criarFeriado(feriado: Omit<Feriado, 'id'>): Promise<unknown> {
  return (await apiClient.post(PATH, feriado)).data;
}

export async function excluirFeriado(id: string): Promise<void> {
  await deleteRecord(`${PATH}/${pathSegment(id)}`);
}
