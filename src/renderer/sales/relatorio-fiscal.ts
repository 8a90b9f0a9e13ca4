import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../data/api-client.ts';
import { filledFields } from '../data/filled-fields.ts';
import { getCompanyId } from '../data/session/session.ts';
import type { RelatorioFiscal, TipoNotaFiscal } from './relatorio-fiscal-record.ts';

export interface NotasFiscaisFilter {
  /** Both days included, yyyy-mm-dd. */
  dataInicio?: string;
  dataFim?: string;
  tipo?: TipoNotaFiscal | 'todos';
  status?: string;
  /** From 1. */
  page?: number;
  perPage?: number;
}

/** Of every page of fiscal notes. */
export const relatorioFiscalKey = ['relatorio-fiscal'];

export const relatorioFiscalQuery = (filter: NotasFiscaisFilter) =>
  queryOptions({
    queryKey: [...relatorioFiscalKey, getCompanyId(), filter],
    queryFn: () => listarNotasFiscais(filter),
  });

export async function listarNotasFiscais(filter: NotasFiscaisFilter = {}): Promise<RelatorioFiscal> {
  const { tipo, status, ...others } = filter;
  const params = filledFields({ ...others, tipo: chosen(tipo), status: chosen(status) });
  return (await apiClient.get<RelatorioFiscal>('/fiscal/notas', { params })).data;
}

function chosen(value: string | undefined): string | undefined {
  return value === 'todos' ? undefined : value;
}
