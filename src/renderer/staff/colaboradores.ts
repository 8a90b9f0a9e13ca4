import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../data/api-client.ts';
import { deleteRecord } from '../data/delete-record.ts';
import { pathSegment } from '../data/path-segment.ts';
import { receivedList } from '../data/received-list.ts';
import {
  type Colaborador,
  type ColaboradorPayload,
  normalizeColaborador,
  type ParcelaSalario,
  type PermissaoDisponivel,
  toApiColaborador,
} from './colaborador-record.ts';
import type { HorarioTrabalho } from './horario-trabalho-record.ts';

export const colaboradoresQuery = () =>
  queryOptions({ queryKey: ['colaboradores'], queryFn: listarColaboradores, retry: false });

export const permissoesDisponiveisQuery = () =>
  queryOptions({ queryKey: ['permissoes_disponiveis'], queryFn: listarPermissoesDisponiveis });

export const permissoesDoColaboradorQuery = (id: string) =>
  queryOptions({ queryKey: ['colaborador_permissoes', id], queryFn: () => listarPermissoesDoColaborador(id) });

export const horariosTrabalhoColaboradorQuery = (id: string) =>
  queryOptions({
    queryKey: ['colaborador-horarios-trabalho', id],
    queryFn: () => listarHorariosTrabalhoColaborador(id),
  });

/** The instalments of a member's salary. */
export const parcelasSalarioQuery = (id: string) =>
  queryOptions({ queryKey: ['colaborador-parcelas', id], queryFn: () => listarParcelas(id) });

export async function listarColaboradores(): Promise<Colaborador[]> {
  const { data } = await apiClient.get<Colaborador[]>('/colaboradores');
  return Array.isArray(data) ? data.map(normalizeColaborador) : [];
}

export async function criarColaborador(fields: ColaboradorPayload): Promise<Colaborador> {
  return normalizeColaborador((await apiClient.post<Colaborador>('/colaboradores', toApiColaborador(fields))).data);
}

/** Changes the given fields. */
export async function atualizarColaborador(id: string, fields: ColaboradorPayload): Promise<Colaborador> {
  return normalizeColaborador((await apiClient.patch<Colaborador>(colaboradorPath(id), toApiColaborador(fields))).data);
}

export async function excluirColaborador(id: string): Promise<void> {
  await deleteRecord(colaboradorPath(id));
}

export async function listarPermissoesDisponiveis(): Promise<PermissaoDisponivel[]> {
  return (await apiClient.get<PermissaoDisponivel[]>('/colaboradores/permissoes_disponiveis')).data;
}

/** In the current company. */
export async function listarPermissoesDoColaborador(id: string): Promise<{ permissao_id: string }[]> {
  return (await apiClient.get<{ permissao_id: string }[]>(`${colaboradorPath(id)}/permissoes`)).data;
}

export async function adicionarPermissao(id: string, empresa_id: string, permissao_id: string): Promise<unknown> {
  return (await apiClient.post(`${colaboradorPath(id)}/permissoes`, { empresa_id, permissao_id })).data;
}

export async function removerPermissao(id: string, empresaId: string, permissaoId: string): Promise<void> {
  const company = pathSegment(empresaId);
  await deleteRecord(`${colaboradorPath(id)}/empresas/${company}/permissoes/${pathSegment(permissaoId)}`);
}

export async function listarHorariosTrabalhoColaborador(id: string): Promise<HorarioTrabalho[]> {
  return receivedList((await apiClient.get<HorarioTrabalho[]>(`${colaboradorPath(id)}/horarios-trabalho`)).data);
}

/** Saves the whole week. */
export async function salvarHorariosTrabalhoColaborador(id: string, horarios: HorarioTrabalho[]): Promise<unknown> {
  return (await apiClient.post(`${colaboradorPath(id)}/horarios-trabalho`, { horarios })).data;
}

export async function listarParcelas(id: string): Promise<ParcelaSalario[]> {
  return (await apiClient.get<ParcelaSalario[]>(`${colaboradorPath(id)}/parcelas`)).data;
}

export async function criarParcela(id: string, instalment: Omit<ParcelaSalario, 'id'>): Promise<unknown> {
  return (await apiClient.post(`${colaboradorPath(id)}/parcelas`, instalment)).data;
}

export async function atualizarParcela(
  id: string,
  parcelaId: string,
  instalment: Omit<ParcelaSalario, 'id'>,
): Promise<unknown> {
  return (await apiClient.patch(`${colaboradorPath(id)}/parcelas/${pathSegment(parcelaId)}`, instalment)).data;
}

export async function removerParcela(id: string, parcelaId: string): Promise<void> {
  await deleteRecord(`${colaboradorPath(id)}/parcelas/${pathSegment(parcelaId)}`);
}

/** What the member sold; without days, ever. */
export async function resumoVendasColaborador(
  id: string,
  dataInicio?: string,
  dataFim?: string,
): Promise<{ total: number; count: number }> {
  const params = { data_inicio: dataInicio || undefined, data_fim: dataFim || undefined };
  return (await apiClient.get(`${colaboradorPath(id)}/resumo-vendas`, { params })).data;
}

export function colaboradorPath(id: string): string {
  return `/colaboradores/${pathSegment(id)}`;
}
