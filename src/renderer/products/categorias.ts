import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../data/api-client.ts';
import { deleteRecord } from '../data/delete-record.ts';
import { pathSegment } from '../data/path-segment.ts';
import { receivedList } from '../data/received-list.ts';
import { getCompanyId } from '../data/session/session.ts';
import {
  type Categoria,
  type CategoriaPayload,
  normalizeCategoria,
  type TipoCategoria,
  toApiCategoria,
} from './cadastros-record.ts';

/** Begins the key of every list of categories. */
export const categoriasKey = ['categorias'];

export const categoriasQuery = (tipo?: TipoCategoria) =>
  queryOptions({ queryKey: [...categoriasKey, getCompanyId(), tipo], queryFn: () => listarCategorias(tipo) });

/** Without a type: those of all types. */
export async function listarCategorias(tipo?: TipoCategoria): Promise<Categoria[]> {
  return receivedList((await apiClient.get<Categoria[]>('/categorias', { params: { tipo } })).data).map(
    normalizeCategoria,
  );
}

export async function criarCategoria(categoria: CategoriaPayload): Promise<Categoria> {
  const body = { ...toApiCategoria(categoria), tipo: categoria.tipo || 'produto' };
  return normalizeCategoria((await apiClient.post<Categoria>('/categorias', body)).data);
}

export async function editarCategoria(id: string, changes: Partial<CategoriaPayload>): Promise<Categoria> {
  return normalizeCategoria((await apiClient.patch<Categoria>(categoryPath(id), toApiCategoria(changes))).data);
}

export async function excluirCategoria(id: string): Promise<void> {
  await deleteRecord(categoryPath(id));
}

function categoryPath(id: string): string {
  return `/categorias/${pathSegment(id)}`;
}
