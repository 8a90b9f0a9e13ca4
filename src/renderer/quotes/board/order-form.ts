/*
 * Holds the values of the order form and their way in and out of a pedido. One function makes the
 * starting values of a new order and another those of an existing one, both with empty strings
 * where a text is absent. When the form is checked, its values become the request body together
 * with the errors by field.
 */
import type { Cliente } from '../../customers/cliente-record.ts';
import type { CheckedForm } from '../../shell/form/use-form.ts';
import { calendarDay } from '../quote-dates.ts';
import { firstStatus } from './board-rules.ts';
import { type NovoPedido, ORDER_ORIGINS, type Pedido, type StatusPedido } from './pedido-record.ts';

export interface OrderForm {
  cliente_id: string;
  /** Absent on a new pedido. */
  colaborador_id?: string | null;
  origem: string;
  /** Empty where the company has no status. */
  status_id: string;
  data_prevista: string;
  descricao: string;
  valor_previsto_centavos: number | null;
}

export function newOrderForm(cliente: Pick<Cliente, 'id'> | undefined, statuses: readonly StatusPedido[]): OrderForm {
  return {
    cliente_id: cliente?.id ?? '',
    origem: ORDER_ORIGINS[0],
    status_id: firstStatus(statuses)?.id ?? '',
    data_prevista: '',
    descricao: '',
    valor_previsto_centavos: null,
  };
}

export function orderFormOf(pedido: Pedido): OrderForm {
  return {
    cliente_id: pedido.cliente_id,
    colaborador_id: pedido.colaborador_id ?? null,
    origem: pedido.origem || ORDER_ORIGINS[0],
    status_id: pedido.status_id,
    data_prevista: calendarDay(pedido.data_prevista),
    descricao: pedido.descricao ?? '',
    valor_previsto_centavos: pedido.valor_previsto_centavos,
  };
}

/**
 * Takes status_id out of the rest and puts it back only when it is filled: spreading an empty
 * string adds no key, so the body of a form without a status has no status_id at all. The customer
 * is the one field that can fail here.
 */
export function checkOrder({ status_id, ...form }: OrderForm): CheckedForm<OrderForm, NovoPedido> {
  return {
    body: { ...form, ...(status_id && { status_id }) },
    errors: { cliente_id: form.cliente_id ? null : 'Selecione um cliente para salvar o pedido.' },
  };
}

/** A deleted status is offered only to the pedido that still has it. */
export function offeredStatuses(statuses: readonly StatusPedido[], current: string): StatusPedido[] {
  return statuses.filter(({ id, excluido }) => !excluido || id === current);
}
