import { parseDateBr } from '../../../data/dates.ts';
import type { Tone } from '../../../shell/ui/tone.ts';
import type { DeliveryOrder, DeliveryOrderStatus } from '../../pedido-delivery-record.ts';

type Progress = Pick<DeliveryOrder, 'status' | 'tipo_entrega'>;

/** Everything that is being made, however the kitchen calls it, takes the same next step. */
export function panelStatus(status: DeliveryOrderStatus): DeliveryOrderStatus {
  return status === 'em_preparo' || status === 'pronto' ? 'preparando' : status;
}

export type OrderFilterKey = (typeof ORDER_FILTERS)[number]['value'];

export const ORDER_FILTERS = [
  { value: 'todos', label: 'Todos' },
  { value: 'novo', label: 'Novos' },
  { value: 'aceito', label: 'Aceitos' },
  { value: 'preparando', label: 'Preparando' },
  { value: 'saiu_entrega', label: 'Saiu' },
  { value: 'atrasado', label: 'Atrasados' },
  { value: 'entregue', label: 'Entregues' },
  { value: 'recusado', label: 'Recusados' },
] as const;

export function filterOrders<Order extends Pick<DeliveryOrder, 'status' | 'previsao_entrega'>>(
  orders: readonly Order[],
  filter: OrderFilterKey,
  now: Date,
): readonly Order[] {
  if (filter === 'todos') return orders;
  if (filter === 'atrasado') return orders.filter((pedido) => isLate(pedido, now));
  return orders.filter(({ status }) => panelStatus(status) === filter);
}

function isLate({ status, previsao_entrega }: Pick<DeliveryOrder, 'status' | 'previsao_entrega'>, now: Date): boolean {
  return !ENDED.includes(status) && Boolean(previsao_entrega) && parseDateBr(previsao_entrega) < now;
}

const ENDED: readonly DeliveryOrderStatus[] = ['entregue', 'recusado', 'cancelado', 'expirado', 'falha_pagamento'];

export function countOrders(orders: readonly Pick<DeliveryOrder, 'status'>[]) {
  const count = (...wanted: DeliveryOrderStatus[]) =>
    orders.filter(({ status }) => wanted.includes(panelStatus(status))).length;
  return { new: count('novo'), inProgress: count('aceito', 'preparando', 'saiu_entrega'), total: orders.length };
}

export function isPickup({ tipo_entrega }: Pick<DeliveryOrder, 'tipo_entrega'>): boolean {
  return tipo_entrega === 'retirar';
}

export function deliveryOrderStatusBadge(pedido: Progress): { label: string; tone: Tone } {
  const { status } = pedido;
  switch (status) {
    case 'novo':
      return { label: 'Novo', tone: 'success' };
    case 'aceito':
      return { label: 'Aceito', tone: 'accent' };
    case 'preparando':
      return { label: 'Preparando', tone: 'violet' };
    case 'recusado':
      return { label: 'Recusado', tone: 'danger' };
    case 'saiu_entrega':
      return isPickup(pedido)
        ? { label: 'Pronto p/ Retirada', tone: 'violet' }
        : { label: 'Saiu p/ Entrega', tone: 'warning' };
    case 'entregue':
      return { label: isPickup(pedido) ? 'Retirado' : 'Entregue', tone: 'success' };
    default:
      return { label: quietLabels[status] ?? status, tone: 'neutral' };
  }
}

const quietLabels: Partial<Record<DeliveryOrderStatus, string>> = {
  aguardando_pagamento: 'Aguardando pagamento',
  em_preparo: 'Em preparo',
  pronto: 'Pronto',
  cancelado: 'Cancelado',
  expirado: 'Expirado',
  falha_pagamento: 'Falha no pagamento',
};

/** A step that the shop takes with an order; its words while any change of status runs stand beside it. */
export interface OrderStep {
  status: 'aceito' | 'preparando' | 'saiu_entrega' | 'entregue';
  label: string;
  busy: string;
}

/** What can be done next. From `saiu_entrega` on nothing can be refused, and an order that has ended only has a note. */
export function orderSteps(pedido: Progress): { refusal?: 'refuse' | 'cancel'; next?: OrderStep; note?: string } {
  switch (panelStatus(pedido.status)) {
    case 'novo':
      return { refusal: 'refuse', next: { status: 'aceito', label: 'Aceitar', busy: 'Aceitando...' } };
    case 'aceito':
      return { refusal: 'cancel', next: { status: 'preparando', label: 'Iniciar preparo', busy: 'Iniciando...' } };
    case 'preparando': {
      const label = isPickup(pedido) ? 'Pronto para Retirada' : 'Saiu para Entrega';
      return { refusal: 'cancel', next: { status: 'saiu_entrega', label, busy: 'Saindo...' } };
    }
    case 'saiu_entrega':
      return {
        next: { status: 'entregue', label: isPickup(pedido) ? 'Retirado' : 'Entregue', busy: 'Confirmando...' },
      };
    case 'aguardando_pagamento':
      return { note: 'Pedido aguardando pagamento' };
    case 'recusado':
      return { note: 'Pedido recusado' };
    case 'cancelado':
      return { note: 'Pedido cancelado' };
    default:
      return { note: 'Pedido finalizado' };
  }
}
