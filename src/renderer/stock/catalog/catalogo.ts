import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../../data/api-client.ts';
import { pathSegment } from '../../data/path-segment.ts';
import { getCompanyId } from '../../data/session/session.ts';
import { loadAllProducts } from '../../products/list/load-all-products.ts';
import { produtosKey } from '../../products/produtos.ts';
import type { CatalogoConfig } from './catalogo-record.ts';

/** Kept only while it is shown: both settings are saved together, and an old copy would undo a newer link. */
export const configCatalogoQuery = () =>
  queryOptions({ queryKey: ['config-catalogo', getCompanyId()], queryFn: buscarConfigCatalogo, gcTime: 0 });

export const produtosCatalogoQuery = () =>
  queryOptions({
    queryKey: [...produtosKey, getCompanyId(), 'catalogo'],
    queryFn: ({ signal }) => loadAllProducts('', {}, { signal }),
  });

async function buscarConfigCatalogo(): Promise<CatalogoConfig> {
  const { data } = await apiClient.get<Partial<CatalogoConfig> | null>('/empresa/catalogo');
  return { catalogo_ativo: Boolean(data?.catalogo_ativo), slug_catalogo: data?.slug_catalogo ?? '' };
}

export async function salvarConfigCatalogo(config: CatalogoConfig): Promise<void> {
  await apiClient.patch('/empresa/catalogo', config);
}

export async function definirVisibilidadeCatalogo(produtoId: string, visivel_catalogo: boolean): Promise<void> {
  await apiClient.patch(`/produtos/${pathSegment(produtoId)}/catalogo`, { visivel_catalogo });
}
