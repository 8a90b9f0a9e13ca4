import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../../../data/api-client.ts';
import { deleteRecord } from '../../../data/delete-record.ts';
import { pathSegment } from '../../../data/path-segment.ts';
import { receivedList } from '../../../data/received-list.ts';
import type { DeliveryCoupon, DeliveryCouponPayload } from './delivery-coupon-record.ts';

const PATH = '/delivery/cupons';

export const deliveryCouponsQuery = () => queryOptions({ queryKey: ['delivery-cupons'], queryFn: listCoupons });

export async function listCoupons(): Promise<DeliveryCoupon[]> {
  return receivedList((await apiClient.get<DeliveryCoupon[]>(PATH)).data);
}

export async function createCoupon(body: DeliveryCouponPayload): Promise<void> {
  await apiClient.post(PATH, body);
}

export async function updateCoupon(id: string, body: DeliveryCouponPayload): Promise<void> {
  await apiClient.patch(`${PATH}/${pathSegment(id)}`, body);
}

export async function deleteCoupon(id: string): Promise<void> {
  await deleteRecord(`${PATH}/${pathSegment(id)}`);
}
