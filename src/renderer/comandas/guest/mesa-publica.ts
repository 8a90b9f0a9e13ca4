import { queryOptions } from '@tanstack/react-query';
import type { AxiosRequestConfig } from 'axios';
import { apiClient } from '../../data/api-client.ts';
import { refusalMessage } from '../../data/api-error.ts';
import { pathSegment } from '../../data/path-segment.ts';
import { queryClient } from '../../data/query-client.ts';
import { receivedList } from '../../data/received-list.ts';
import { getApiBaseUrl, toAbsoluteAssetUrl } from '../../data/server-address.ts';
import type { CardapioPublicoProduto, ComandaPublica, MesaPublica, PedidoMesaPublica } from './mesa-publica-record.ts';

/** What a guest's calls go by, in place of a login. */
export interface TableAccess {
  mesaId: string;
  /** The accepted one. */
  pin: string | null;
  onPinRefused: () => void;
}

export const mesaPublicaKey = ['mesa-publica'];
export const comandaPublicaKey = ['comanda-publica'];
export const cardapioPublicoKey = ['cardapio-publico'];

/** A bill that nobody watches isn't kept up to date, so it is not kept at all. */
const onlyWhileShown = { gcTime: 0 };

export const mesaPublicaQuery = (access: TableAccess) =>
  queryOptions({
    queryKey: [...mesaPublicaKey, access.mesaId, access.pin],
    queryFn: async () => {
      const { mesa, comandas } = await ask<MesaPublica>(access, { url: mesaPath(access.mesaId) });
      return { mesa, comandas: receivedList(comandas) };
    },
    ...onlyWhileShown,
  });

export const comandaPublicaQuery = (access: TableAccess, comandaId: string) =>
  queryOptions({
    queryKey: [...comandaPublicaKey, comandaId],
    queryFn: async () => {
      const url = `${mesaPath(access.mesaId)}/comanda/${pathSegment(comandaId)}`;
      const comanda = await ask<ComandaPublica>(access, { url });
      return { ...comanda, itens: receivedList(comanda.itens).map(withPictureAddress) };
    },
    ...onlyWhileShown,
  });

/** Read once: the channel tells when it changes. */
export const cardapioPublicoQuery = (access: TableAccess) =>
  queryOptions({
    queryKey: [...cardapioPublicoKey, access.mesaId],
    queryFn: async () => {
      const url = `${mesaPath(access.mesaId)}/cardapio`;
      const { produtos } = await ask<{ produtos?: CardapioPublicoProduto[] }>(access, { url });
      return receivedList(produtos).map((produto) => ({
        ...withPictureAddress(produto),
        grupos_componentes: receivedList(produto.grupos_componentes),
      }));
    },
    staleTime: Number.POSITIVE_INFINITY,
  });

export async function verificarPinMesa(mesaId: string, codigo_acesso: string): Promise<void> {
  await apiClient.post(`${mesaPath(mesaId)}/acesso`, { codigo_acesso });
}

export async function enviarPedidoMesa(access: TableAccess, comandaId: string, data: PedidoMesaPublica): Promise<void> {
  await ask(access, { method: 'POST', url: `/comandas/publico/comanda/${pathSegment(comandaId)}/pedido`, data });
}

export function isWrongPin(error: unknown): boolean {
  return refusalMessage(error, '') === 'PIN incorreto.';
}

/** A first read that is still under way may have missed the change, and an invalidation alone would let it stand. */
export async function readAgain(queryKey: readonly unknown[]): Promise<void> {
  await queryClient.cancelQueries({ queryKey });
  await queryClient.invalidateQueries({ queryKey });
}

export function publicComandaSocketUrl(mesaId: string): string {
  const base = getApiBaseUrl().replace(/^http/, 'ws').replace(/\/+$/, '');
  return `${base}/comandas/ws/publico?mesaId=${encodeURIComponent(mesaId)}`;
}

async function ask<Answer>({ pin, onPinRefused }: TableAccess, request: AxiosRequestConfig): Promise<Answer> {
  try {
    return (await apiClient.request<Answer>({ ...request, headers: pin ? { 'x-mesa-pin': pin } : {} })).data;
  } catch (error) {
    if (isWrongPin(error)) onPinRefused();
    throw error;
  }
}

function mesaPath(mesaId: string): string {
  return `/comandas/publico/mesa/${pathSegment(mesaId)}`;
}

function withPictureAddress<Pictured extends { url_imagem: string | null }>(record: Pictured): Pictured {
  return { ...record, url_imagem: toAbsoluteAssetUrl(record.url_imagem) };
}
