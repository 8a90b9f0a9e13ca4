/*
 * Fetches the figures of the dashboard and the reports, as plain request functions and as query
 * options built on them. Everything a request depends on is also in its query key, so another
 * period, seller or type gets its own cache entry. The overview keys share a prefix, through which
 * all of them can be refreshed at once. The analysis queries share one set of options, and their
 * list requests turn an unusable answer into an empty list.
 */
import { keepPreviousData, queryOptions } from '@tanstack/react-query';
import { apiClient } from '../data/api-client.ts';
import { todaySaoPaulo } from '../data/days.ts';
import type {
  AnaliseOperacional,
  DashboardOverview,
  ResultadoCliente,
  ResultadoItem,
  ResumoDia,
} from './dashboard-record.ts';

// Days are written yyyy-mm-dd.

export const dashboardOverviewKey = ['dashboardOverview'];

/** Its answer tells of today, too, whatever the period: each day has its own. */
export const dashboardOverviewQuery = (startDate = '', endDate = '', responsavelVendaId = '') =>
  queryOptions({
    queryKey: [...dashboardOverviewKey, todaySaoPaulo(), startDate, endDate, responsavelVendaId],
    queryFn: () => obterVisaoGeralDashboard(startDate, endDate, responsavelVendaId),
  });

/** `responsavelVendaId` is a seller's id or "me"; empty for all. */
export async function obterVisaoGeralDashboard(
  startDate?: string,
  endDate?: string,
  responsavelVendaId?: string,
): Promise<DashboardOverview> {
  // An empty string means no filter, so it becomes undefined and is not passed on as a blank
  // value.
  const params = {
    startDate: startDate || undefined,
    endDate: endDate || undefined,
    responsavel_venda_id: responsavelVendaId || undefined,
  };
  return (await apiClient.get<DashboardOverview>('/dashboard/overview', { params })).data;
}

export const analiseOperacionalQuery = (start: string, end: string) =>
  queryOptions({
    ...analysed,
    queryKey: ['analiseOperacional', start, end],
    // React Query does not accept undefined as data. An empty answer becomes an object without
    // parts, which AnaliseOperacional allows because each of its parts is optional.
    queryFn: async () => (await obterAnaliseOperacional(start, end)) || {},
  });

export const produtosResultadoQuery = (start: string, end: string) =>
  queryOptions({
    ...analysed,
    queryKey: ['produtosResultado', start, end],
    queryFn: () => listarResultadoProdutos(start, end),
  });

export const servicosResultadoQuery = (start: string, end: string) =>
  queryOptions({
    ...analysed,
    queryKey: ['servicosResultado', start, end],
    queryFn: () => listarResultadoServicos(start, end),
  });

/**
 * `tipo` is part of the key as well, so the customers of products and those of services never
 * share an entry.
 */
export const clientesResultadoQuery = (start: string, end: string, tipo: 'produto' | 'servico') =>
  queryOptions({
    ...analysed,
    queryKey: ['clientesResultado', start, end, tipo],
    queryFn: () => listarResultadoClientes(start, end, tipo),
  });

export const resumoDiarioQuery = (start: string, end: string) =>
  queryOptions({
    ...analysed,
    queryKey: ['resumoDiario', start, end],
    queryFn: () => listarResumoDiario(start, end),
  });

/** Read anew by each visit, and forgotten when it ends. The last period stays until the next one is there. */
const analysed = { retry: 1, staleTime: 0, gcTime: 0, placeholderData: keepPreviousData } as const;

export async function obterAnaliseOperacional(startDate: string, endDate: string): Promise<AnaliseOperacional> {
  // Returns the answer as it came; the query above is what replaces an empty one.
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
  // The days come wrapped in an object under `dias`. A missing body or field counts as no days.
  return data?.dias ?? [];
}

/**
 * Row is chosen by the caller and not checked at run time; only the outer shape is.
 */
async function listResults<Row>(path: string, params: Record<string, string>): Promise<Row[]> {
  const { data } = await apiClient.get(path, { params });
  // Anything but an array, such as null or an object, is read as no results, so callers can map
  // over the list without a check. A failed request still rejects and reaches the query as an
  // error.
  return Array.isArray(data) ? data : [];
}
