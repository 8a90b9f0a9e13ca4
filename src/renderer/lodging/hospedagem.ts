import { queryOptions } from '@tanstack/react-query';
import { unlessAlreadyDone } from '../data/already-done.ts';
import { apiClient } from '../data/api-client.ts';
import { askAgain } from '../data/ask-again.ts';
import { deleteRecord } from '../data/delete-record.ts';
import { pathSegment } from '../data/path-segment.ts';
import { queryClient } from '../data/query-client.ts';
import { receivedList } from '../data/received-list.ts';
import { getCompanyId } from '../data/session/session.ts';
import type {
  CheckinDireto,
  DadosEstadia,
  DisponibilidadeQuarto,
  Estadia,
  EstadiaResumo,
  FaturamentoEstadia,
  NovaReserva,
  NovoItemEstadia,
  NovoQuarto,
  Quarto,
  Reserva,
  ReservasPeriodo,
} from './hospedagem-record.ts';
import { dayKey } from './occupancy.ts';

/** Days as yyyy-mm-dd, both included. */
export interface Periodo {
  inicio: string;
  fim: string;
}

const quartosKey = ['hospedagem-quartos'];
const reservasKey = ['hospedagem-reservas'];
const estadiaKey = ['hospedagem-estadia-detalhe'];
const historicoKey = ['hospedagem-estadias-historico'];
const canceladasKey = ['hospedagem-reservas-canceladas'];

/** Whatever changes a booking or a stay changes what the other lists say of its room. */
export function refreshLodging(): void {
  for (const queryKey of [quartosKey, reservasKey, estadiaKey, historicoKey, canceladasKey]) {
    void queryClient.invalidateQueries({ queryKey });
  }
}

export const quartosQuery = () =>
  queryOptions({
    queryKey: [...quartosKey, getCompanyId()],
    queryFn: async () => receivedList((await apiClient.get<Quarto[]>('/hospedagem/quartos')).data),
  });

export const reservasQuery = (periodo: Periodo) =>
  queryOptions({
    queryKey: [...reservasKey, getCompanyId(), periodo.inicio, periodo.fim],
    queryFn: () => listarReservas(periodo),
  });

async function listarReservas({ inicio, fim }: Periodo): Promise<ReservasPeriodo> {
  const params = { data_inicio: `${inicio}T00:00:00`, data_fim: `${fim}T23:59:59` };
  return (await apiClient.get<ReservasPeriodo>('/hospedagem/reservas', { params })).data;
}

export const estadiaQuery = (id: string) =>
  queryOptions({
    queryKey: [...estadiaKey, id],
    queryFn: async () => (await apiClient.get<Estadia>(estadiaPath(id))).data,
  });

/** The closed stays. An empty day doesn't limit. */
export const historicoEstadiasQuery = (periodo: Periodo) =>
  queryOptions({
    queryKey: [...historicoKey, getCompanyId(), periodo.inicio, periodo.fim],
    queryFn: () => listHistory<EstadiaResumo>('/hospedagem/estadias/historico', periodo),
  });

export const reservasCanceladasQuery = (periodo: Periodo) =>
  queryOptions({
    queryKey: [...canceladasKey, getCompanyId(), periodo.inicio, periodo.fim],
    queryFn: () => listHistory<Reserva>('/hospedagem/reservas/canceladas', periodo),
  });

async function listHistory<Row>(path: string, { inicio, fim }: Periodo): Promise<Row[]> {
  const params = { ...(inicio && { data_inicio: inicio }), ...(fim && { data_fim: fim }) };
  return receivedList((await apiClient.get<Row[]>(path, { params })).data);
}

export async function criarQuarto(quarto: NovoQuarto): Promise<void> {
  await apiClient.post('/hospedagem/quartos', quarto);
}

export async function atualizarQuarto(id: string, quarto: NovoQuarto): Promise<void> {
  await apiClient.put(`/hospedagem/quartos/${pathSegment(id)}`, quarto);
}

export async function excluirQuarto(id: string): Promise<void> {
  await deleteRecord(`/hospedagem/quartos/${pathSegment(id)}`);
}

/** Answers for the entry at 14:00 and the exit at 12:00 of these days. */
export async function consultarDisponibilidadeQuarto(
  quarto_id: string,
  { inicio, fim }: Periodo,
  signal?: AbortSignal,
): Promise<DisponibilidadeQuarto> {
  const params = { quarto_id, data_entrada: entryTime(inicio), data_saida: exitTime(fim) };
  return (await apiClient.get<DisponibilidadeQuarto>('/hospedagem/reservas/disponibilidade', { params, signal })).data;
}

export async function criarReserva(reserva: NovaReserva): Promise<void> {
  await apiClient.post('/hospedagem/reservas', reserva);
}

export async function checkinReserva({ id, data_entrada, data_saida }: Reserva): Promise<void> {
  await unlessAlreadyDone(
    () => apiClient.post(`/hospedagem/reservas/${pathSegment(id)}/checkin`),
    async () => {
      const { reservas = [] } = await listarReservas({ inicio: dayKey(data_entrada), fim: dayKey(data_saida) });
      return reservas.some((reserva) => reserva.id === id && reserva.status === 'concluida');
    },
  );
}

export async function cancelarReserva(id: string, senha_proprietario: string): Promise<void> {
  await unlessAlreadyDone(
    () => apiClient.post(`/hospedagem/reservas/${pathSegment(id)}/cancelar`, { senha_proprietario }),
    async () => {
      const cancelled = await listHistory<Reserva>('/hospedagem/reservas/canceladas', { inicio: '', fim: '' });
      return cancelled.some((reserva) => reserva.id === id);
    },
  );
}

export async function checkinDireto(checkin: CheckinDireto): Promise<void> {
  await apiClient.post('/hospedagem/estadias/checkin-direto', checkin);
}

/** The route replaces all of them: what isn't changed stays as another station may have left it. */
export async function atualizarEstadia(id: string, changes: Partial<DadosEstadia>): Promise<void> {
  const { data: stored } = await apiClient.get<Estadia>(estadiaPath(id));
  const { cliente_id, cliente_nome, checkin_previsto, checkout_previsto, observacoes } = stored;
  const dados: DadosEstadia = { cliente_id, cliente_nome, checkin_previsto, checkout_previsto, observacoes };
  await apiClient.put(estadiaPath(id), { ...dados, ...changes });
}

export async function adicionarItemEstadia(id: string, item: NovoItemEstadia): Promise<void> {
  await apiClient.post(`${estadiaPath(id)}/itens`, item);
}

export async function removerItemEstadia(id: string, itemId: string): Promise<void> {
  await deleteRecord(`${estadiaPath(id)}/itens/${pathSegment(itemId)}`);
}

/** None for a stay on which nothing was charged. */
interface VendaDaEstadia {
  venda_id?: string | null;
}

export async function fecharEstadia(id: string, faturamento: FaturamentoEstadia): Promise<VendaDaEstadia> {
  return (await askAgain(() => apiClient.post(`${estadiaPath(id)}/fechar`, faturamento))).data;
}

export async function faturarMesEstadia(id: string, faturamento: FaturamentoEstadia): Promise<VendaDaEstadia> {
  return (await askAgain(() => apiClient.post(`${estadiaPath(id)}/faturar-mes`, faturamento))).data;
}

export async function cancelarEstadia(id: string, senha_proprietario: string): Promise<void> {
  await unlessAlreadyDone(
    () => apiClient.post(`${estadiaPath(id)}/cancelar`, { senha_proprietario }),
    async () => {
      const { status } = (await apiClient.get<Estadia>(estadiaPath(id))).data;
      return status === 'cancelada' || (status === 'fechada' && 'Esta estadia já foi fechada e virou venda.');
    },
  );
}

export function entryTime(day: string): string {
  return `${day}T14:00:00`;
}

export function exitTime(day: string): string {
  return `${day}T12:00:00`;
}

function estadiaPath(id: string): string {
  return `/hospedagem/estadias/${pathSegment(id)}`;
}
