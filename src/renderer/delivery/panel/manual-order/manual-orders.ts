import { apiClient } from '../../../data/api-client.ts';
import type { DeliveryOrderCreated } from '../../storefront/api/public-order-record.ts';
import { saveTrackingToken } from '../../storefront/api/tracking-token.ts';
import type { ManualDeliveryOrderPayload } from './manual-order-record.ts';

export async function createManualDeliveryOrder(body: ManualDeliveryOrderPayload): Promise<DeliveryOrderCreated> {
  const { data } = await apiClient.post<DeliveryOrderCreated>('/delivery/pedidos/manual', body);
  saveTrackingToken(data.id, data.tracking_token);
  return data;
}
