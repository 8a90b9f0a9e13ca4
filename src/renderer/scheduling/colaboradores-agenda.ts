import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../data/api-client.ts';
import { deleteRecord } from '../data/delete-record.ts';
import { pathSegment } from '../data/path-segment.ts';
import { receivedList } from '../data/received-list.ts';
import { getCompanyId } from '../data/session/session.ts';
import { normalizeColaborador } from '../staff/colaborador-record.ts';
import type { ColaboradorAgenda, ServicoColaborador } from './colaborador-agenda-record.ts';

const PATH = '/agendamentos/configuracoes/colaboradores';

/** To be read again after every change of a member's services: `disponivel` follows them. */
export const colaboradoresAgendaKey = ['agendamento-colaboradores'];

/** Begins the key of every member's services. */
export const servicosColaboradorKey = ['agendamento-servicos-colaborador'];

export const colaboradoresAgendaQuery = () =>
  queryOptions({ queryKey: [...colaboradoresAgendaKey, getCompanyId()], queryFn: listarColaboradoresAgenda });

export const servicosColaboradorQuery = (colaboradorId: string) =>
  queryOptions({
    queryKey: [...servicosColaboradorKey, colaboradorId],
    queryFn: () => listarServicosColaborador(colaboradorId),
  });

export async function listarColaboradoresAgenda(): Promise<ColaboradorAgenda[]> {
  return receivedList((await apiClient.get<ColaboradorAgenda[]>(PATH)).data).map(normalizeColaborador);
}

export async function listarServicosColaborador(colaboradorId: string): Promise<ServicoColaborador[]> {
  return (await apiClient.get<ServicoColaborador[]>(servicosPath(colaboradorId))).data;
}

export async function atribuirServicoColaborador(assignment: {
  colaborador_id: string;
  servico_id: string;
}): Promise<unknown> {
  return (await apiClient.post(`${PATH}/servicos`, assignment)).data;
}

export async function removerServicoColaborador(colaboradorId: string, servicoId: string): Promise<void> {
  await deleteRecord(`${servicosPath(colaboradorId)}/${pathSegment(servicoId)}`);
}

function servicosPath(colaboradorId: string): string {
  return `${PATH}/${pathSegment(colaboradorId)}/servicos`;
}
