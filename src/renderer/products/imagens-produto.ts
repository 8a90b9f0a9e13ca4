import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../data/api-client.ts';
import { deleteRecord } from '../data/delete-record.ts';
import { pathSegment } from '../data/path-segment.ts';
import { receivedList } from '../data/received-list.ts';
import { toAbsoluteAssetUrl, toRelativeAssetUrl } from '../data/server-address.ts';
import { type ImagemProduto, normalizeImagemProduto } from './produto-record.ts';

/** Kept only while it is shown: after a swap with the main picture the same id names another picture. */
export const imagensProdutoQuery = (produtoId: string) =>
  queryOptions({ queryKey: ['produto-imagens', produtoId], queryFn: () => listarImagensProduto(produtoId), gcTime: 0 });

/** The pictures beside the main one. */
export async function listarImagensProduto(produtoId: string): Promise<ImagemProduto[]> {
  return receivedList((await apiClient.get<ImagemProduto[]>(picturesPath(produtoId))).data).map(normalizeImagemProduto);
}

export async function adicionarImagemProduto(produtoId: string, url: string): Promise<ImagemProduto> {
  const body = { url: toRelativeAssetUrl(url) };
  return normalizeImagemProduto((await apiClient.post<ImagemProduto>(picturesPath(produtoId), body)).data);
}

export async function removerImagemProduto(produtoId: string, imagemId: string): Promise<void> {
  await deleteRecord(`${picturesPath(produtoId)}/${pathSegment(imagemId)}`);
}

/** The former main picture takes the place of this one. */
export async function definirImagemPrincipalProduto(
  produtoId: string,
  imagemId: string,
): Promise<{ url_imagem: string }> {
  const path = `${picturesPath(produtoId)}/${pathSegment(imagemId)}/principal`;
  const { data } = await apiClient.patch<{ url_imagem: string }>(path, {});
  return { url_imagem: toAbsoluteAssetUrl(data.url_imagem) };
}

function picturesPath(produtoId: string): string {
  return `/produtos/${pathSegment(produtoId)}/imagens`;
}
