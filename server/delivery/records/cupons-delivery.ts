/*
 * Keeps a shop's coupons with the fields of the panel's payload, so a field added there belongs to
 * the record too.
 */
import type { DeliveryCouponPayload } from '../../../src/renderer/delivery/panel/coupons/delivery-coupon-record.ts';
import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

export interface CupomDelivery extends StoredRecord, DeliveryCouponPayload {}

export const cuponsDelivery = recordKind<CupomDelivery>('cupons_delivery');
