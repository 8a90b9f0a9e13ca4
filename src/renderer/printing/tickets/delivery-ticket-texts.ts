import { formatDateBR } from '../../data/dates.ts';
import type { DeliveryOrder } from '../../delivery/pedido-delivery-record.ts';
import { formatCepStrict } from '../customer-address.ts';
import { formatReceiptDateTime, parseServerDate } from '../receipt-dates.ts';
import { cameThroughIfood } from './delivery-ticket-charge.ts';

export function deliveryChannelLabel(pedido: DeliveryOrder): string {
  return cameThroughIfood(pedido) ? 'Delivery iFood - Via Tolvarin' : 'Delivery Tolvarin';
}

/** Empty when the order names no address. */
export function deliveryAddressLine(pedido: DeliveryOrder): string {
  const { endereco_formatado } = pedido;
  const cep = formatCepStrict(pedido.cep) || pedido.cep;
  if (endereco_formatado?.trim()) return [endereco_formatado.trim(), cep].filter(Boolean).join(', ');

  const { cliente_endereco, numero_endereco, complemento_endereco, bairro, cidade, estado } = pedido;
  const parts = [cliente_endereco, numero_endereco, complemento_endereco, bairro, cidade, estado, cep];
  return parts
    .filter(Boolean)
    .join(', ')
    .replace(/,(\s*,)+/g, ',')
    .replace(/^[\s,]+|[\s,]+$/g, '');
}

/** Some channels give the time alone, which is then on the day of the order. */
export function formatDeliveryForecast(previsao: string, criadoEm: string | null | undefined): string {
  const time = /^(\d\d:\d\d)(:\d\d)?$/.exec(previsao)?.[1];
  if (!time) return formatReceiptDateTime(previsao);
  const placed = parseServerDate(criadoEm);
  return placed ? `${formatDateBR(placed)}, ${time}` : time;
}
