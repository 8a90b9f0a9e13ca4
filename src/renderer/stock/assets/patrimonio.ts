import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../../data/api-client.ts';
import { deleteRecord } from '../../data/delete-record.ts';
import { pathSegment } from '../../data/path-segment.ts';
import { receivedList } from '../../data/received-list.ts';
import { getCompanyId } from '../../data/session/session.ts';
import { storedIn } from '../../data/stored-in.ts';
import {
  type BemPatrimonial,
  type BemPatrimonialPayload,
  normalizeBem,
  type PatrimonioOverview,
} from './patrimonio-record.ts';

export const patrimonioOverviewQuery = () =>
  queryOptions({ queryKey: ['patrimonioOverview', getCompanyId()], queryFn: obterPatrimonioResumo });

export const bensPatrimoniaisKey = ['bens-patrimoniais'];

export const bensPatrimoniaisQuery = () =>
  queryOptions({ queryKey: [...bensPatrimoniaisKey, getCompanyId()], queryFn: listarBensPatrimoniais });

async function obterPatrimonioResumo(): Promise<PatrimonioOverview | null> {
  return (await apiClient.get<PatrimonioOverview | null>('/patrimonio')).data || null;
}

async function listarBensPatrimoniais(): Promise<BemPatrimonial[]> {
  return receivedList((await apiClient.get<BemPatrimonial[]>('/patrimonio/bens')).data).map(normalizeBem);
}

export async function criarBemPatrimonial(bem: BemPatrimonialPayload): Promise<void> {
  await apiClient.post('/patrimonio/bens', bem);
}

/** The route replaces the asset, so its body is made from the asset as it is stored by then. */
export async function atualizarBemPatrimonial(
  id: string,
  bodyOf: (bem: BemPatrimonial) => BemPatrimonialPayload,
): Promise<void> {
  const bem = storedIn(await listarBensPatrimoniais(), id, 'Este bem já foi excluído.');
  await apiClient.put(assetPath(id), bodyOf(bem));
}

export async function excluirBemPatrimonial(id: string): Promise<void> {
  await deleteRecord(assetPath(id));
}

function assetPath(id: string): string {
  return `/patrimonio/bens/${pathSegment(id)}`;
}
