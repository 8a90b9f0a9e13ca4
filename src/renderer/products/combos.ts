import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../data/api-client.ts';
import { deleteRecord } from '../data/delete-record.ts';
import { pathSegment } from '../data/path-segment.ts';
import { receivedList } from '../data/received-list.ts';
import { getCompanyId } from '../data/session/session.ts';
import { storedIn } from '../data/stored-in.ts';
import { type Combo, type ComboPayload, type ComboRecebido, normalizeCombo, toApiCombo } from './combo-record.ts';

/** Begins the key of every list of combos. */
export const combosKey = ['produto-combos'];

export const combosQuery = (search = '') =>
  queryOptions({ queryKey: [...combosKey, getCompanyId(), search], queryFn: () => listarCombos(search) });

export async function listarCombos(search?: string, timeout?: number): Promise<Combo[]> {
  const params = { search: search || undefined };
  const { data } = await apiClient.get<ComboRecebido[]>('/produtos/combos', { params, timeout });
  return receivedList(data).map(normalizeCombo);
}

export async function criarCombo(combo: ComboPayload): Promise<Combo> {
  return normalizeCombo((await apiClient.post<ComboRecebido>('/produtos/combos', toApiCombo(combo))).data);
}

/** The route replaces the composition, so it is made from the combo as it is stored by then. */
export async function editarItensCombo(id: string, itensOf: (combo: Combo) => ComboPayload['itens']): Promise<Combo> {
  return editarCombo(id, { itens: itensOf(await storedCombo(id)) });
}

/** A server may take a missing composition for an empty one, so the stored one goes along. */
export async function editarCombo(id: string, changes: Partial<ComboPayload>): Promise<Combo> {
  const { itens = (await storedCombo(id)).itens } = changes;
  const body = { ...changes, itens: itens.map(({ produto_id, quantidade }) => ({ produto_id, quantidade })) };
  return normalizeCombo((await apiClient.patch<ComboRecebido>(comboPath(id), toApiCombo(body))).data);
}

export async function excluirCombo(id: string): Promise<void> {
  await deleteRecord(comboPath(id));
}

async function storedCombo(id: string): Promise<Combo> {
  return storedIn(await listarCombos(), id, 'Este combo já foi excluído.');
}

function comboPath(id: string): string {
  return `/produtos/combos/${pathSegment(id)}`;
}
