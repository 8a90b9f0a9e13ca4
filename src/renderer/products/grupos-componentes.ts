import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../data/api-client.ts';
import { deleteRecord } from '../data/delete-record.ts';
import { pathSegment } from '../data/path-segment.ts';
import { receivedList } from '../data/received-list.ts';
import { getCompanyId } from '../data/session/session.ts';
import { storedIn } from '../data/stored-in.ts';
import {
  type GrupoComponentes,
  type GrupoComponentesPayload,
  type GrupoComponentesRecebido,
  normalizeGrupoComponentes,
  normalizeProdutoGrupoComponentes,
  type ProdutoGrupoComponentes,
  type ProdutoGrupoComponentesRecebido,
  toApiVinculos,
  type VinculoGrupoComponentes,
} from './grupo-componentes-record.ts';

const GROUPS = '/produtos/componentes/grupos';

/** Where a product is sold: each channel can have its options switched off. */
export type CanalComponentes = 'pdv' | 'comandas';

export const gruposComponentesKey = ['grupos-componentes'];
export const componentesProdutoKey = ['produto-componentes'];

export const gruposComponentesQuery = () =>
  queryOptions({ queryKey: [...gruposComponentesKey, getCompanyId()], queryFn: listarGruposComponentes });

export const componentesProdutoQuery = (produtoId: string, canal?: CanalComponentes) =>
  queryOptions({
    queryKey: [...componentesProdutoKey, produtoId, canal],
    queryFn: () => listarComponentesProduto(produtoId, canal),
    staleTime: 30_000,
  });

export async function listarGruposComponentes(): Promise<GrupoComponentes[]> {
  return receivedList((await apiClient.get<GrupoComponentesRecebido[]>(GROUPS)).data).map(normalizeGrupoComponentes);
}

export async function criarGrupoComponentes(grupo: GrupoComponentesPayload): Promise<GrupoComponentes> {
  return normalizeGrupoComponentes((await apiClient.post<GrupoComponentesRecebido>(GROUPS, grupo)).data);
}

/** The route replaces the group's options, so the body is made from the group as it is stored by then. */
export async function editarGrupoComponentes(
  id: string,
  bodyOf: (grupo: GrupoComponentes) => GrupoComponentesPayload,
): Promise<GrupoComponentes> {
  const grupo = storedIn(await listarGruposComponentes(), id, 'Este grupo já foi excluído.');
  const { data } = await apiClient.patch<GrupoComponentesRecebido>(`${GROUPS}/${pathSegment(id)}`, bodyOf(grupo));
  return normalizeGrupoComponentes(data);
}

export async function excluirGrupoComponentes(id: string): Promise<void> {
  await deleteRecord(`${GROUPS}/${pathSegment(id)}`);
}

export async function listarComponentesProduto(
  produtoId: string,
  canal?: CanalComponentes,
): Promise<ProdutoGrupoComponentes[]> {
  const { data } = await apiClient.get<ProdutoGrupoComponentesRecebido[]>(optionsPath(produtoId), {
    params: { canal },
  });
  return receivedList(data).map(normalizeProdutoGrupoComponentes);
}

/** The product offers exactly these groups, in this order. */
export async function salvarComponentesProduto(
  produtoId: string,
  grupos: VinculoGrupoComponentes[],
): Promise<ProdutoGrupoComponentes[]> {
  const body = { grupos: toApiVinculos(grupos) };
  const { data } = await apiClient.patch<ProdutoGrupoComponentesRecebido[]>(optionsPath(produtoId), body);
  return receivedList(data).map(normalizeProdutoGrupoComponentes);
}

function optionsPath(produtoId: string): string {
  return `/produtos/${pathSegment(produtoId)}/componentes`;
}
