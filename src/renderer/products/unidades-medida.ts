import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../data/api-client.ts';
import { receivedList } from '../data/received-list.ts';
import type { UnidadeMedida } from './cadastros-record.ts';

export const unidadesMedidaQuery = () =>
  queryOptions({ queryKey: ['unidades-medida'], queryFn: () => listarUnidadesMedida(true) });

export async function listarUnidadesMedida(ativo?: boolean): Promise<UnidadeMedida[]> {
  return receivedList((await apiClient.get<UnidadeMedida[]>('/produtos/unidades-medida', { params: { ativo } })).data);
}
