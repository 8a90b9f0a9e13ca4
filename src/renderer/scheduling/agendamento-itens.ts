import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../data/api-client.ts';
import { deleteRecord } from '../data/delete-record.ts';
import { pathSegment } from '../data/path-segment.ts';
import type { AgendamentoItem, ItensAgendamento, NovoAgendamentoItem } from './agendamento-item-record.ts';
import { agendamentoPath } from './agendamentos.ts';

/** Begins the key of every appointment's lines. */
export const agendamentoItensKey = ['agendamento-itens'];

export const agendamentoItensQuery = (agendamentoId: string) =>
  queryOptions({
    queryKey: [...agendamentoItensKey, agendamentoId],
    queryFn: () => listarItensAgendamento(agendamentoId),
  });

export async function listarItensAgendamento(agendamentoId: string): Promise<ItensAgendamento> {
  return (await apiClient.get<ItensAgendamento>(itensPath(agendamentoId))).data;
}

export async function adicionarItemAgendamento(
  agendamentoId: string,
  item: NovoAgendamentoItem,
): Promise<AgendamentoItem> {
  return (await apiClient.post<{ data: AgendamentoItem }>(itensPath(agendamentoId), item)).data.data;
}

export async function atualizarItemAgendamento(
  agendamentoId: string,
  itemId: string,
  change: { quantidade: number } | { valor_unitario: number },
): Promise<AgendamentoItem> {
  return (await apiClient.patch<{ data: AgendamentoItem }>(itemPath(agendamentoId, itemId), change)).data.data;
}

export async function removerItemAgendamento(agendamentoId: string, itemId: string): Promise<void> {
  await deleteRecord(itemPath(agendamentoId, itemId));
}

function itensPath(agendamentoId: string): string {
  return `${agendamentoPath(agendamentoId)}/itens`;
}

function itemPath(agendamentoId: string, itemId: string): string {
  return `${itensPath(agendamentoId)}/${pathSegment(itemId)}`;
}
