import { queryOptions, skipToken } from '@tanstack/react-query';
import { apiClient } from '../data/api-client.ts';
import { filledFields } from '../data/filled-fields.ts';
import { pathSegment } from '../data/path-segment.ts';
import { getCompanyId } from '../data/session/session.ts';
import type {
  AbatimentoPayload,
  AbatimentoResultado,
  ContaReceber,
  ReciboAbatimento,
  StatusRecebimento,
  VendaPendente,
} from './conta-receber-record.ts';

export interface ContasReceberFilter {
  clienteId?: string;
  /** When settled sales were paid, yyyy-mm-dd; open ones come whatever the days. */
  startDate?: string;
  endDate?: string;
  status?: StatusRecebimento | 'all';
}

/** Of every list of credit sales. */
export const contasReceberKey = ['contasReceber'];

/** Of every customer's open sales. */
export const pendingSalesKey = ['pendingSales'];

export const contasReceberQuery = (filter: ContasReceberFilter) =>
  queryOptions({
    queryKey: [...contasReceberKey, getCompanyId(), filter],
    queryFn: () => listarContasReceber(filter),
  });

/** Waits while no customer is chosen. */
export const pendingSalesQuery = (clienteId: string | null | undefined) =>
  queryOptions({
    queryKey: [...pendingSalesKey, clienteId],
    queryFn: clienteId ? () => listarVendasPendentesCliente(clienteId) : skipToken,
  });

export async function listarContasReceber({ status, ...filter }: ContasReceberFilter): Promise<ContaReceber[]> {
  const params = filledFields({ ...filter, status: status === 'all' ? undefined : status });
  const { data } = await apiClient.get<ContaReceber[] | null>('/vendas/contas-receber', { params });
  // The desktop edition answers null when the server doesn't.
  if (!data) throw new Error('Não foi possível carregar as contas a receber.');
  return data;
}

/** Newest first. */
export async function listarVendasPendentesCliente(clienteId: string): Promise<VendaPendente[]> {
  const { data } = await apiClient.get(`/vendas/pending/${pathSegment(clienteId)}`);
  return Array.isArray(data) ? data : [];
}

export async function registrarAbatimentoVenda(
  vendaId: string,
  { valor_centavos, ...details }: AbatimentoPayload,
): Promise<AbatimentoResultado> {
  const body = { valor_centavos, ...filledFields(details) };
  return (await apiClient.post<AbatimentoResultado>(`/vendas/${pathSegment(vendaId)}/abatimento`, body)).data;
}

/** `momento` is the payment's time as the customer's history tells it. Null when nothing was paid then. */
export async function obterReciboAbatimento(vendaId: string, momento: string): Promise<ReciboAbatimento | null> {
  const path = `/vendas/${pathSegment(vendaId)}/abatimento-recibo`;
  return (await apiClient.get<ReciboAbatimento | null>(path, { params: { momento } })).data;
}
