import type { DeliveryOrder, IfoodBenefit, IfoodOrderPayload } from '../../pedido-delivery-record.ts';

type OrderOrigin = Pick<DeliveryOrder, 'canal_origem' | 'integracao_externa'>;
type ExternalOrder = OrderOrigin & Pick<DeliveryOrder, 'payload_externo'>;

/** Such an order can't be refused here: the marketplace cancels it. */
export function isIfoodOrder({ canal_origem, integracao_externa }: OrderOrigin): boolean {
  return integracao_externa === 'ifood' || canal_origem === 'ifood';
}

export function ifoodPayloadOf(pedido: ExternalOrder | null | undefined): IfoodOrderPayload | undefined {
  return pedido && isIfoodOrder(pedido) ? (pedido.payload_externo ?? undefined) : undefined;
}

export function isScheduledIfoodOrder(pedido: ExternalOrder): boolean {
  const timing = ifoodPayloadOf(pedido)?.orderTiming;
  return upperText(typeof timing === 'string' ? timing : timing?.mode).includes('SCHEDULE');
}

/** Whether the customer has paid the marketplace or pays at the door. */
export function ifoodPaymentMode(pedido: ExternalOrder): 'ONLINE' | 'OFFLINE' | undefined {
  const payments = ifoodPayloadOf(pedido)?.payments;
  const methods = Array.isArray(payments) ? payments : payments?.methods;
  const first = Array.isArray(methods) ? methods[0] : undefined;
  const kind = upperText(first?.type || first?.paymentType);
  return kind === 'ONLINE' || kind === 'OFFLINE' ? kind : undefined;
}

/** What the marketplace gave the customer; empty for nothing. */
export function ifoodVoucherLabel(pedido: ExternalOrder): string {
  const payload = ifoodPayloadOf(pedido);
  if (!payload) return '';
  const { total, isTest } = payload;
  const benefits = [payload.benefits, total?.benefits].find(Array.isArray) ?? [];
  if (benefits.length > 0) return benefits.map(benefitLabel).find(Boolean) ?? 'Desconto iFood';
  return Number(total?.deliveryFeeDiscount) > 0 || total?.deliveryFee === 0 || isTest === true ? FREE_DELIVERY : '';
}

function benefitLabel(benefit: IfoodBenefit): string {
  const { campaign, coupon, couponCode, voucherCode, code, target, type, category } = benefit;
  const name = [campaign?.name, coupon?.code, couponCode, voucherCode, code].map(trimmedText).find(Boolean);
  if (name) return name;
  return /DELIVERY|VOUCHER/.test(upperText(target || type || category)) ? FREE_DELIVERY : '';
}

const FREE_DELIVERY = 'Entrega Grátis';

// The marketplace's data may hold anything under any name.
const trimmedText = (value: unknown) => String(value ?? '').trim();
const upperText = (value: unknown) => trimmedText(value).toUpperCase();
