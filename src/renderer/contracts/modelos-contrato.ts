/*
 * Lists, creates, changes and deletes contract models on the server. Models that come back pass
 * through the same normalizer, so callers get complete records even where the server leaves
 * optional fields out. The cached list belongs to one company.
 */
import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../data/api-client.ts';
import { deleteRecord } from '../data/delete-record.ts';
import { pathSegment } from '../data/path-segment.ts';
import { receivedList } from '../data/received-list.ts';
import { getCompanyId } from '../data/session/session.ts';
import type { EditMarks } from '../shell/form/use-latest-record.ts';
import {
  type ModeloContrato,
  type ModeloContratoPayload,
  type ModeloContratoRecebido,
  normalizeModeloContrato,
} from './modelo-contrato-record.ts';

/**
 * The shared beginning of the list's key. Query keys match by prefix, so invalidating this one
 * reaches the list of whichever company is cached.
 */
export const modelosContratoKey = ['contratos-modelos'];

/**
 * The company's id is read at each call, so a change of company leads to another cache entry and
 * not to the previous company's models.
 */
export const modelosContratoQuery = () =>
  queryOptions({ queryKey: [...modelosContratoKey, getCompanyId()], queryFn: listarModelosContrato });

export async function listarModelosContrato(): Promise<ModeloContrato[]> {
  const { data } = await apiClient.get<ModeloContratoRecebido[]>('/contratos/modelos');
  return receivedList(data).map(normalizeModeloContrato);
}

export async function criarModeloContrato(modelo: ModeloContratoPayload): Promise<ModeloContrato> {
  return normalizeModeloContrato((await apiClient.post<ModeloContratoRecebido>('/contratos/modelos', modelo)).data);
}

/**
 * `EditMarks` travel in the body along with the model's own fields.
 */
export async function atualizarModeloContrato(
  id: string,
  modelo: ModeloContratoPayload & EditMarks,
): Promise<ModeloContrato> {
  return normalizeModeloContrato((await apiClient.patch<ModeloContratoRecebido>(modeloPath(id), modelo)).data);
}

export async function excluirModeloContrato(id: string): Promise<void> {
  await deleteRecord(modeloPath(id));
}

/**
 * The id is passed through `pathSegment` before it becomes part of the path.
 */
function modeloPath(id: string): string {
  return `/contratos/modelos/${pathSegment(id)}`;
}
