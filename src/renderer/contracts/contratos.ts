import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../data/api-client.ts';
import { deleteRecord } from '../data/delete-record.ts';
import { filledFields } from '../data/filled-fields.ts';
import { pathSegment } from '../data/path-segment.ts';
import { receivedList } from '../data/received-list.ts';
import { getCompanyId } from '../data/session/session.ts';
import type { EditMarks } from '../shell/form/use-latest-record.ts';
import {
  type Contrato,
  type ContratoPayload,
  type ContratoRecebido,
  type ContratoRemocao,
  type ContratoResumo,
  type ContratoResumoRecebido,
  normalizeContrato,
  normalizeContratoResumo,
} from './contrato-record.ts';

export interface ContratoFiltros {
  search?: string;
  /** "todos" narrows nothing, like an empty one; `tipo` too. */
  status?: string;
  tipo?: string;
  cliente_id?: string;
}

/** Begins the key of every list of contracts, and of each contract. */
export const contratosKey = ['contratos-lista'];

export const contratosQuery = (search = '', status = 'todos') =>
  queryOptions({
    queryKey: [...contratosKey, getCompanyId(), search, status],
    queryFn: () => listarContratos({ search, status }),
  });

/** Not kept after its dialog: the next one must not print the contract as it was before an edit. */
export const contratoQuery = (id: string) =>
  queryOptions({
    queryKey: [...contratosKey, getCompanyId(), 'contrato', id],
    queryFn: () => obterContrato(id),
    gcTime: 0,
  });

export async function listarContratos({
  search,
  status,
  tipo,
  cliente_id,
}: ContratoFiltros = {}): Promise<ContratoResumo[]> {
  const narrowing = (value?: string) => (value === 'todos' ? '' : value);
  const params = filledFields({ search, status: narrowing(status), tipo: narrowing(tipo), cliente_id });
  const { data } = await apiClient.get<ContratoResumoRecebido[]>('/contratos', { params });
  return receivedList(data).map(normalizeContratoResumo);
}

export async function obterContrato(id: string): Promise<Contrato> {
  return normalizeContrato((await apiClient.get<ContratoRecebido>(contratoPath(id))).data);
}

export async function criarContrato(contrato: ContratoPayload): Promise<Contrato> {
  return normalizeContrato((await apiClient.post<ContratoRecebido>('/contratos', contrato)).data);
}

/** The body goes whole. */
export async function atualizarContrato(id: string, contrato: ContratoPayload & EditMarks): Promise<Contrato> {
  return normalizeContrato((await apiClient.patch<ContratoRecebido>(contratoPath(id), contrato)).data);
}

/**
 * `valor_centavos` is what the user was told that this bills: the server refuses when it would be another amount. With the
 * status that the contract has, it is billed again and no piece moves.
 */
export async function atualizarStatusContrato(id: string, status: string, valor_centavos?: number): Promise<Contrato> {
  const path = `${contratoPath(id)}/status`;
  return normalizeContrato((await apiClient.patch<ContratoRecebido>(path, { status, valor_centavos })).data);
}

/** `remocao` goes with rentals only. */
export async function excluirContrato(id: string, remocao?: ContratoRemocao): Promise<void> {
  await deleteRecord(contratoPath(id), remocao && { data: remocao });
}

export function contratoPath(id: string): string {
  return `/contratos/${pathSegment(id)}`;
}
