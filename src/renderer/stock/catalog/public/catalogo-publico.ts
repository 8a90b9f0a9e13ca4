import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../../../data/api-client.ts';
import { pathSegment } from '../../../data/path-segment.ts';
import { receivedList } from '../../../data/received-list.ts';
import { toAbsoluteAssetUrl } from '../../../data/server-address.ts';
import type { CatalogoPublico } from '../catalogo-record.ts';

/** Read once for each visit. */
export const catalogoPublicoQuery = (slug: string) =>
  queryOptions({
    queryKey: ['catalogo-publico', slug],
    queryFn: () => buscarCatalogoPublico(slug),
    gcTime: 0,
    retry: false,
    refetchOnWindowFocus: false,
    refetchOnReconnect: false,
  });

async function buscarCatalogoPublico(slug: string): Promise<CatalogoPublico> {
  const { catalogo, produtos } = (await apiClient.get<CatalogoPublico>(`/catalogo/${pathSegment(slug)}`)).data;
  return {
    catalogo: { ...catalogo, url_logo: toAbsoluteAssetUrl(catalogo.url_logo) },
    produtos: receivedList(produtos).map((produto) => ({
      ...produto,
      url_imagem: toAbsoluteAssetUrl(produto.url_imagem),
    })),
  };
}
