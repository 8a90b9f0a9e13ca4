import { queryOptions } from '@tanstack/react-query';
import { unlessAlreadyDone } from '../data/already-done.ts';
import { apiClient } from '../data/api-client.ts';
import { deleteRecord } from '../data/delete-record.ts';
import { filledFields } from '../data/filled-fields.ts';
import { pathSegment } from '../data/path-segment.ts';
import { queryClient } from '../data/query-client.ts';
import { receivedList } from '../data/received-list.ts';
import { toAbsoluteAssetUrl } from '../data/server-address.ts';
import { getCompanyId } from '../data/session/session.ts';
import type {
  Comanda,
  ComandaCardLookup,
  ComandaEdicao,
  ComandaItem,
  ComandaItemEdicao,
  ComandaStatus,
  NovaComanda,
  NovoItemComanda,
} from './comanda-record.ts';
import { polled } from './polled.ts';

/** Of the open comandas, and of those of one table. */
export const comandasKey = ['comandas'];

export const comandasTodasKey = ['comandas-todas'];

/** Of every comanda that was read with its lines. */
export const comandaKey = ['comanda'];

export const comandasAbertasQuery = () =>
  queryOptions({
    queryKey: [...comandasKey, getCompanyId()],
    queryFn: () => listarComandas({ status: 'aberta' }),
    ...polled,
  });

/**
 * Only the open ones: a table's history grows with every evening. Until the answer is there, those that the screen knows of
 * stand in for it, never what was read when the table was last opened.
 */
export const comandasDaMesaQuery = (mesaId: string) =>
  queryOptions({
    queryKey: [...comandasKey, getCompanyId(), mesaId],
    queryFn: () => listarComandas({ status: 'aberta', mesa_id: mesaId }),
    placeholderData: () =>
      queryClient.getQueryData(comandasAbertasQuery().queryKey)?.filter(({ mesa_id }) => mesa_id === mesaId),
    gcTime: 0,
    ...polled,
  });

/** Every comanda that the company ever had, in one answer: too heavy to be polled. */
export const comandasTodasQuery = () =>
  queryOptions({ queryKey: [...comandasTodasKey, getCompanyId()], queryFn: listAllInTurn });

let wholeListRead: Promise<unknown> = Promise.resolve();

/** Every order of a busy evening asks for the whole list anew: only the latest wish is served, after the read under way. */
function listAllInTurn({ signal }: { signal: AbortSignal }): Promise<Comanda[]> {
  const read = wholeListRead.then(() => (signal.aborted ? Promise.reject(signal.reason) : listarComandas()));
  wholeListRead = Promise.allSettled([read]).then(() => undefined);
  return read;
}

export const comandaQuery = (id: string) =>
  queryOptions({ queryKey: [...comandaKey, id], queryFn: () => buscarComanda(id), ...polled });

/** The newest first. */
export async function listarComandas(filter: { status?: ComandaStatus; mesa_id?: string } = {}): Promise<Comanda[]> {
  const params = filledFields({ status: filter.status, mesa_id: filter.mesa_id });
  return receivedList((await apiClient.get<Comanda[]>('/comandas', { params })).data).map(normalizeComanda);
}

export async function criarComanda(comanda: NovaComanda): Promise<Comanda> {
  return normalizeComanda((await apiClient.post<Comanda>('/comandas', comanda)).data);
}

export async function buscarCartaoComanda(codigo: string): Promise<ComandaCardLookup> {
  const { data } = await apiClient.get<ComandaCardLookup>('/comandas/cartoes/buscar', { params: { codigo } });
  return { ...data, comanda_aberta: normalizeComanda(data.comanda_aberta ?? null) };
}

/** Null offline, for a comanda that this station doesn't hold. */
export async function buscarComanda(id: string): Promise<Comanda | null> {
  return normalizeComanda((await apiClient.get<Comanda | null>(comandaPath(id))).data);
}

export async function atualizarComanda(id: string, changes: Partial<ComandaEdicao>): Promise<Comanda> {
  return normalizeComanda((await apiClient.patch<Comanda>(comandaPath(id), changes)).data);
}

/** Lifts the lock that printing the account has set. */
export async function liberarComanda(id: string, senha_proprietario: string): Promise<void> {
  await apiClient.post(`${comandaPath(id)}/liberar`, { senha_proprietario });
}

export async function cancelarComanda(id: string, senha_proprietario: string): Promise<void> {
  await unlessAlreadyDone(
    () => apiClient.post(`${comandaPath(id)}/cancelar`, { senha_proprietario }),
    async () => {
      const status = (await buscarComanda(id))?.status;
      return status === 'cancelada' || (status === 'fechada' && 'Esta comanda já foi fechada e virou venda.');
    },
  );
}

/** One order. A line that comes again under its `offline_id` is not ordered twice. */
export async function adicionarItensComandaLote(id: string, itens: readonly NovoItemComanda[]): Promise<Pedido> {
  const { data } = await apiClient.post<Pedido>(`${comandaPath(id)}/itens/lote`, { itens });
  return { ...data, itens: receivedList(data.itens).map(normalizeComandaItem) };
}

export async function atualizarItemComanda(id: string, itemId: string, item: ComandaItemEdicao): Promise<ComandaItem> {
  return normalizeComandaItem((await apiClient.put<ComandaItem>(itemPath(id, itemId), item)).data);
}

export async function cancelarItemComanda(id: string, itemId: string, motivo_cancelamento: string): Promise<void> {
  await deleteRecord(itemPath(id, itemId), { data: { motivo_cancelamento } });
}

/** One after the other: those before a refused one have moved. */
export async function trocarMesaComandasLote(ids: readonly string[], nova_mesa_id: string): Promise<void> {
  for (const id of ids) await apiClient.put(`${comandaPath(id)}/trocar-mesa`, { nova_mesa_id });
}

export function normalizeComanda<Read extends Comanda | null | undefined>(comanda: Read): Read {
  return Array.isArray(comanda?.itens) ? { ...comanda, itens: comanda.itens.map(normalizeComandaItem) } : comanda;
}

export function normalizeComandaItem(item: ComandaItem): ComandaItem {
  return item && { ...item, url_imagem: toAbsoluteAssetUrl(item.url_imagem) };
}

export function comandaPath(id: string): string {
  return `/comandas/${pathSegment(id)}`;
}

function itemPath(id: string, itemId: string): string {
  return `${comandaPath(id)}/itens/${pathSegment(itemId)}`;
}

interface Pedido {
  lote_pedido_id: string;
  itens: ComandaItem[];
}
