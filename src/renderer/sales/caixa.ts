import { queryOptions, skipToken } from '@tanstack/react-query';
import { apiClient } from '../data/api-client.ts';
import { filledFields } from '../data/filled-fields.ts';
import { pathSegment } from '../data/path-segment.ts';
import { getCompanyId } from '../data/session/session.ts';
import type {
  AbatimentoCaixa,
  MovimentoCaixa,
  MovimentoCaixaListado,
  PeriodoCaixa,
  ResumoCaixa,
  StatusCaixa,
} from './caixa-record.ts';

export interface MovimentosCaixaFilter {
  /** The shift of a day, yyyy-mm-dd. Without a day or a span: today. */
  date?: string | null;
  /** A span, ISO. */
  inicio?: string | null;
  fim?: string | null;
}

export interface NovoMovimentoCaixa {
  /** Reais. */
  valor: number;
  observacoes?: string;
  offline_id?: string;
}

export const statusCaixaKey = ['statusCaixa'];

/** Of every list of entries and withdrawals. */
export const movimentosCaixaKey = ['movimentosCaixa'];

export const resumoCaixaKey = ['resumoCaixa'];

export const historicoCaixaKey = ['historicoCaixa'];

export const abatimentosCaixaKey = ['abatimentos-caixa'];

export const statusCaixaQuery = () =>
  queryOptions({ queryKey: [...statusCaixaKey, getCompanyId()], queryFn: obterStatusCaixa });

export const movimentosCaixaQuery = (filter: MovimentosCaixaFilter = {}) =>
  queryOptions({
    queryKey: [...movimentosCaixaKey, getCompanyId(), filter],
    queryFn: () => listarMovimentosCaixa(filter),
  });

export const resumoCaixaQuery = () =>
  queryOptions({ queryKey: [...resumoCaixaKey, getCompanyId()], queryFn: obterResumoCaixa });

export const historicoCaixaQuery = (date: string) =>
  queryOptions({ queryKey: [...historicoCaixaKey, getCompanyId(), date], queryFn: () => obterHistoricoCaixa(date) });

/** Waits for a shift. */
export const abatimentosCaixaQuery = ({ inicio, fim }: PeriodoCaixa) =>
  queryOptions({
    queryKey: [...abatimentosCaixaKey, getCompanyId(), inicio, fim],
    queryFn: inicio && fim ? () => listarAbatimentosCaixa(inicio, fim) : skipToken,
  });

export async function abrirCaixa(movimento: NovoMovimentoCaixa): Promise<MovimentoCaixa> {
  return postMovimento('abertura', movimento);
}

export async function fecharCaixa(movimento: NovoMovimentoCaixa): Promise<MovimentoCaixa> {
  return postMovimento('fechamento', movimento);
}

export async function registrarEntradaCaixa(movimento: NovoMovimentoCaixa): Promise<MovimentoCaixa> {
  return postMovimento('entrada', movimento);
}

export async function registrarSaidaCaixa(movimento: NovoMovimentoCaixa): Promise<MovimentoCaixa> {
  return postMovimento('saida', movimento);
}

/** Goes on today with a register opened on an earlier day: `id` is its opening's. */
export async function continuarCaixa(id: string): Promise<void> {
  await apiClient.patch(`/caixa/continuar/${pathSegment(id)}`);
}

export async function obterStatusCaixa(): Promise<StatusCaixa> {
  return (await apiClient.get<StatusCaixa>('/caixa/status')).data;
}

/** Oldest first. */
export async function listarMovimentosCaixa({
  date,
  inicio,
  fim,
}: MovimentosCaixaFilter = {}): Promise<MovimentoCaixaListado[]> {
  const params = filledFields({ date, inicio, fim });
  return (await apiClient.get<MovimentoCaixaListado[]>('/caixa/movimentos', { params })).data;
}

/** The open shift, or else the last one. */
export async function obterResumoCaixa(): Promise<ResumoCaixa> {
  return (await apiClient.get<ResumoCaixa>('/caixa/resumo')).data;
}

/** The shift of a day, yyyy-mm-dd. */
export async function obterHistoricoCaixa(date: string): Promise<ResumoCaixa> {
  return (await apiClient.get<ResumoCaixa>('/caixa/historico', { params: { date } })).data;
}

/** Both times are ISO. */
export async function listarAbatimentosCaixa(inicio: string, fim: string): Promise<AbatimentoCaixa[]> {
  const params = new URLSearchParams({ inicio, fim });
  return (await apiClient.get<AbatimentoCaixa[]>('/caixa/abatimentos', { params })).data;
}

async function postMovimento(tipo: MovimentoCaixa['tipo'], movimento: NovoMovimentoCaixa) {
  return (await apiClient.post<MovimentoCaixa>(`/caixa/${tipo}`, movimento)).data;
}
