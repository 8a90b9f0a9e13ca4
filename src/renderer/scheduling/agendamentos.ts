import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../data/api-client.ts';
import { deleteRecord } from '../data/delete-record.ts';
import { filledFields } from '../data/filled-fields.ts';
import { pathSegment } from '../data/path-segment.ts';
import { queryClient } from '../data/query-client.ts';
import { getCompanyId } from '../data/session/session.ts';
import {
  type Agendamento,
  type AgendamentoEdicao,
  type AgendamentoRecebido,
  type CriacaoRecebida,
  type NovaComandaAvulsa,
  type NovoAgendamento,
  normalizeAgendamento,
  normalizeCriacaoAgendamento,
  type ResultadoCriacaoAgendamento,
  type StatusAgendamento,
} from './agendamento-record.ts';

export interface FiltroAgendamentos {
  search?: string;
  /** yyyy-mm-dd; both days belong to it. */
  data_inicio?: string;
  data_fim?: string;
  status?: StatusAgendamento | '';
  colaborador_id?: string;
  cliente_id?: string;
  /** Also the comandas that were opened without an appointment. */
  incluir_avulsos?: boolean;
  modo_comandas?: boolean;
  page?: number;
  perPage?: number;
}

export interface PaginaAgendamentos {
  data: Agendamento[];
  page: number;
  perPage: number;
  /** Of all pages. */
  total: number;
}

export interface ExclusaoAgendamento {
  excluirComanda?: boolean;
  cancelarVenda?: boolean;
}

/** A payment as the payment dialog hands it over. */
export interface PagamentoAgendamento {
  metodo: string;
  valor_centavos: number;
  troco_centavos?: number;
  recebido_centavos?: number;
  parcelas?: number;
  prazo_pagamento?: string | null;
  cliente_id?: string | null;
}

/** Begins the key of every list of appointments, comandas included: whatever changes one refreshes them all. */
export const agendamentosKey = ['agendamentos'];

/** Every appointment that the filter lets through. */
export const agendamentosQuery = (filter: Omit<FiltroAgendamentos, 'page'>) =>
  queryOptions({
    queryKey: [...agendamentosKey, getCompanyId(), filter],
    queryFn: () => listarTodosAgendamentos(filter),
  });

const SHOWN_REFRESH_MS = 60_000;

/** For a screen that stays open: what customers cancel and others move comes without a message. */
export const shownAgendamentosQuery = (filter: Omit<FiltroAgendamentos, 'page'>) => ({
  ...agendamentosQuery(filter),
  refetchInterval: SHOWN_REFRESH_MS,
});

/** After a comanda's lines have changed: of the lists, only those of comandas tell what they come to. */
export function refreshComandaTotals(): Promise<void> {
  return queryClient.invalidateQueries({
    queryKey: agendamentosKey,
    predicate: ({ queryKey: [, , filter] }) => Boolean((filter as FiltroAgendamentos | undefined)?.modo_comandas),
  });
}

async function listarTodosAgendamentos(filter: FiltroAgendamentos): Promise<Agendamento[]> {
  const byId = new Map<string, Agendamento>();
  let page = 1;
  let read: PaginaAgendamentos;
  do {
    read = await listarAgendamentos({ perPage: 1000, ...filter, ...(page > 1 && { page }) });
    for (const agendamento of read.data) byId.set(agendamento.id, agendamento);
    page += 1;
  } while (read.data.length > 0 && byId.size < read.total);
  return [...byId.values()];
}

export async function listarAgendamentos(filter: FiltroAgendamentos = {}): Promise<PaginaAgendamentos> {
  const { search, data_inicio, data_fim, status, colaborador_id, cliente_id, page, perPage } = filter;
  const params = {
    ...filledFields({ search, data_inicio, data_fim, status, colaborador_id, cliente_id }),
    incluir_avulsos: filter.incluir_avulsos,
    modo_comandas: filter.modo_comandas,
    ...filledFields({ page, perPage }),
  };
  const { data } = await apiClient.get<Partial<PaginaAgendamentos> & { data: AgendamentoRecebido[] }>('/agendamentos', {
    params,
  });
  return {
    data: data.data.map(normalizeAgendamento),
    page: data.page ?? 1,
    perPage: data.perPage ?? 100,
    total: data.total ?? 0,
  };
}

export async function criarAgendamento(
  agendamento: NovoAgendamento | NovaComandaAvulsa,
): Promise<ResultadoCriacaoAgendamento> {
  return normalizeCriacaoAgendamento((await apiClient.post<CriacaoRecebida>('/agendamentos', agendamento)).data);
}

/** Changes the given fields. The answer may lack the names: see `withKnownNames`. */
export async function atualizarAgendamento(id: string, changes: AgendamentoEdicao): Promise<Agendamento> {
  return normalizeAgendamento((await apiClient.patch<AgendamentoRecebido>(agendamentoPath(id), changes)).data);
}

/** "future" takes the later ones of its series along that aren't paid. A comanda that isn't deleted too lives on without it. */
export async function excluirAgendamento(
  id: string,
  scope: 'single' | 'future' = 'single',
  { excluirComanda, cancelarVenda }: ExclusaoAgendamento = {},
): Promise<void> {
  const also = filledFields({ excluir_comanda: excluirComanda, cancelar_venda: cancelarVenda });
  await deleteRecord(agendamentoPath(id), { params: { scope, ...also } });
}

export async function excluirComandaAgendamento(
  id: string,
  { cancelarVenda }: Pick<ExclusaoAgendamento, 'cancelarVenda'> = {},
): Promise<void> {
  await deleteRecord(`${agendamentoPath(id)}/comanda`, { params: filledFields({ cancelar_venda: cancelarVenda }) });
}

/** Closes the comanda into a sale, and names it. */
export async function converterAgendamentoEmVenda(
  id: string,
  conversao: { pagamentos: PagamentoAgendamento[]; offline_id?: string },
): Promise<{ venda_id?: string | null }> {
  return (await apiClient.post(`${agendamentoPath(id)}/converter`, conversao)).data;
}

/** The id of the sale that the comanda has become, as the server has it now. */
export async function buscarVendaDaComanda({ id, data_agendamento: day }: Agendamento): Promise<string | null> {
  const ofDay = { data_inicio: day, data_fim: day, incluir_avulsos: true, modo_comandas: true };
  return (await listarTodosAgendamentos(ofDay)).find((one) => one.id === id)?.venda_id ?? null;
}

export function agendamentoPath(id: string): string {
  return `/agendamentos/${pathSegment(id)}`;
}
