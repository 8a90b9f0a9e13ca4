/*
 * Reads, creates and deletes staff absences under one server path. The query wraps the plain read
 * for React Query, while both writes call the server directly.
 */
import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../data/api-client.ts';
import { deleteRecord } from '../data/delete-record.ts';
import { pathSegment } from '../data/path-segment.ts';
import { getCompanyId } from '../data/session/session.ts';
import type { AusenciaColaborador, NovaAusencia } from './ausencia-record.ts';

const PATH = '/agendamentos/configuracoes/ausencias';

/**
 * With the company in the key, absences cached for one company aren't shown for another.
 */
export const ausenciasQuery = () =>
  queryOptions({ queryKey: ['agendamento-ausencias', getCompanyId()], queryFn: listarAusencias });

export async function listarAusencias(): Promise<AusenciaColaborador[]> {
  return (await apiClient.get<AusenciaColaborador[]>(PATH)).data;
}

export async function criarAusencia(ausencia: NovaAusencia): Promise<unknown> {
  return (await apiClient.post(PATH, ausencia)).data;
}

export async function excluirAusencia(id: string): Promise<void> {
  await deleteRecord(`${PATH}/${pathSegment(id)}`);
}
