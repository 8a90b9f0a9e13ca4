import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../data/api-client.ts';
import type {
  AnaliseOperacional,
  DashboardOverview,
  ResultadoCliente,
  ResultadoItem,
  ResumoDia,
} from './dashboard-record.ts';

// Days are written yyyy-mm-dd.

export const dashboardOverviewKey = ['dashboardOverview'];

export const dashboardOverviewQuery = (startDate = '', endDate = '', responsavelVendaId = '') =>
  queryOptions({
    queryKey: [...dashboardOverviewKey, startDate, endDate, responsavelVendaId],
    queryFn: () => obterVisaoGeralDashboard(startDate, endDate, responsavelVendaId),
  });

/** `responsavelVendaId` is a seller's id or "me"; empty for all. */
export async function obterVisaoGeralDashboard(
  startDate?: string,
  endDate?: string,
  responsavelVendaId?: string,
): Promise<DashboardOverview> {
  const params = {
    startDate: startDate || undefined,
    endDate: endDate || undefined,
    responsavel_venda_id: responsavelVendaId || undefined,
  };
  return (await apiClient.get<DashboardOverview>('/dashboard/overview', { params })).data;
}

export async function obterAnaliseOperacional(startDate: string, endDate: string): Promise<AnaliseOperacional> {
  return (await apiClient.get('/dashboard/analise-operacional', { params: { startDate, endDate } })).data;
}

export function listarResultadoProdutos(startDate: string, endDate: string): Promise<ResultadoItem[]> {
  return listResults('/dashboard/produtos-resultado', { startDate, endDate });
}

export function listarResultadoServicos(startDate: string, endDate: string): Promise<ResultadoItem[]> {
  return listResults('/dashboard/servicos-resultado', { startDate, endDate });
}

export function listarResultadoClientes(
  startDate: string,
  endDate: string,
  tipo: 'produto' | 'servico',
): Promise<ResultadoCliente[]> {
  return listResults('/dashboard/clientes-resultado', { startDate, endDate, tipo });
}

export async function listarResumoDiario(startDate: string, endDate: string): Promise<ResumoDia[]> {
  const { data } = await apiClient.get('/dashboard/resumo-diario', { params: { startDate, endDate } });
  return data?.dias ?? [];
}

async function listResults<Row>(path: string, params: Record<string, string>): Promise<Row[]> {
  const { data } = await apiClient.get(path, { params });
  return Array.isArray(data) ? data : [];
}
