import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../data/api-client.ts';
import { filledFields } from '../data/filled-fields.ts';
import { pathSegment } from '../data/path-segment.ts';
import { getCompanyId } from '../data/session/session.ts';
import type {
  PreparationItem,
  PreparationItemsFilter,
  PreparationPrintMode,
  PreparationSettings,
  PreparationSettingsPayload,
  PreparationStatus,
} from './preparo-record.ts';

/** Heard on the window after every change of the kitchen's items. */
export const PREPARO_UPDATED = 'tolvarin:preparo-updated';

/** Of the kitchen's boards, whatever station they show. */
export const cozinhaBoardKey = ['cozinha-board'];

export const cozinhaHistoricoKey = ['cozinha-historico'];

/** Of the open items that the menu counts. */
export const cozinhaPendentesKey = ['sidebar-cozinha-pendentes'];

export const preparoConfiguracoesKey = ['preparo-configuracoes'];

/** Without a station: of all. */
export const cozinhaBoardQuery = (destino?: string) =>
  queryOptions({
    queryKey: [...cozinhaBoardKey, getCompanyId(), destino],
    queryFn: () => listarItensPreparo({ board: true, destino }),
  });

export const cozinhaHistoricoQuery = (dias: number, destino?: string) =>
  queryOptions({
    queryKey: [...cozinhaHistoricoKey, getCompanyId(), destino, dias],
    queryFn: () => listarItensPreparo({ historico: true, dias, destino }),
  });

export const cozinhaPendentesQuery = () =>
  queryOptions({
    queryKey: [...cozinhaPendentesKey, getCompanyId()],
    queryFn: () => listarItensPreparo({ board: true }),
  });

export const preparoConfiguracoesQuery = () =>
  queryOptions({ queryKey: [...preparoConfiguracoesKey, getCompanyId()], queryFn: fetchPreparationSettings });

/** The history comes newest first, every other list oldest first. */
export async function listarItensPreparo(filter: PreparationItemsFilter = {}): Promise<PreparationItem[]> {
  const { destino, status_preparo, origem, comanda_id, delivery_pedido_id, board, historico, dias } = filter;
  const params = {
    ...filledFields({ destino, status_preparo, origem, comanda_id, delivery_pedido_id }),
    board,
    historico,
    dias,
  };
  return (await apiClient.get<PreparationItem[]>('/itens-preparo', { params })).data;
}

export async function atualizarStatusItemPreparo(
  id: string,
  status_preparo: PreparationStatus,
): Promise<PreparationItem> {
  const path = `/itens-preparo/${pathSegment(id)}/status`;
  const { data } = await apiClient.patch<PreparationItem>(path, { status_preparo });
  announcePreparoUpdate();
  return data;
}

export async function fetchPreparationSettings(): Promise<PreparationSettings> {
  return (await apiClient.get<PreparationSettings>('/itens-preparo/configuracoes')).data;
}

export async function savePreparationSettings({
  iniciar_preparo_automatico,
  modo_impressao_pedido,
}: PreparationSettingsPayload): Promise<PreparationSettings> {
  const settings = { iniciar_preparo_automatico, modo_impressao_pedido };
  return (await apiClient.put<PreparationSettings>('/itens-preparo/configuracoes', settings)).data;
}

/** Null when it can't be told: a ticket is printed all the same. */
export async function fetchPrintModeSetting(): Promise<PreparationPrintMode | null> {
  try {
    return (await fetchPreparationSettings()).modo_impressao_pedido || null;
  } catch {
    return null;
  }
}

export function announcePreparoUpdate(): void {
  window.dispatchEvent(new Event(PREPARO_UPDATED));
}
