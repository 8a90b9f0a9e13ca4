import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../../../data/api-client.ts';
import { deliveryConfiguracoesKey } from '../../pedidos-delivery.ts';
import type { DeliverySettings, DeliverySettingsPayload } from './delivery-settings-record.ts';

const PATH = '/delivery/configuracoes';
const REFRESH_MS = 5000;

/** The panel shows whether the store is open: it asks again and again, also behind other windows. */
export const deliverySettingsQuery = () =>
  queryOptions({
    queryKey: deliveryConfiguracoesKey,
    queryFn: buscarConfiguracoesDelivery,
    staleTime: 0,
    refetchInterval: REFRESH_MS,
    refetchIntervalInBackground: true,
    refetchOnMount: 'always',
    refetchOnWindowFocus: 'always',
    refetchOnReconnect: 'always',
  });

export async function buscarConfiguracoesDelivery(): Promise<DeliverySettings> {
  return (await apiClient.get<DeliverySettings>(PATH)).data;
}

export async function salvarConfiguracoesDelivery(payload: DeliverySettingsPayload): Promise<void> {
  await apiClient.put(PATH, payload);
}

/** Opens a closed store and closes an open one. */
export async function alternarStatusDelivery(): Promise<DeliverySettings> {
  return (await apiClient.patch<DeliverySettings>(`${PATH}/status`)).data;
}

/** Null removes the cover. */
export async function salvarCapaDelivery(url_capa: string | null): Promise<{ url_capa: string | null }> {
  return (await apiClient.put<{ url_capa: string | null }>(`${PATH}/capa`, { url_capa })).data;
}
