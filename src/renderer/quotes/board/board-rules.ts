import { type Pedido, type StatusPedido, statusSlug } from './pedido-record.ts';

export type OrderCode = 'novo' | 'orcamento' | 'aprovado' | 'producao' | 'finalizado' | 'cancelado';

/** A column of the board. */
export interface OrderColumn {
  id: string;
  name: string;
  color: string;
  status: StatusPedido;
}

/** In the order in which they stand. Cancelled pedidos have no column. */
export function boardColumns(statuses: readonly StatusPedido[]): OrderColumn[] {
  return statuses
    .filter(isShownStatus)
    .filter(({ codigo, descricao }) => (codigo ? codigo !== 'cancelado' : descricao !== 'cancelado'))
    .toSorted((a, b) => (a.ordem ?? LAST) - (b.ordem ?? LAST))
    .map((status) => ({ id: status.id, name: status.descricao, color: status.cor_hexa || '#3b82f6', status }));
}

const LAST = 9999;

export function isShownStatus({ ativo, excluido }: StatusPedido): boolean {
  return ativo !== false && excluido !== true;
}

export function isFinishedColumn({ status: { codigo, descricao } }: OrderColumn): boolean {
  return (codigo || statusSlug(descricao)) === 'finalizado';
}

export function ordersOfColumn(orders: readonly Pedido[], { id, name }: OrderColumn): Pedido[] {
  return orders.filter(
    ({ status_id, status, status_codigo }) =>
      status_codigo !== 'cancelado' && (status_id ? status_id === id : status === name),
  );
}

export function isPedidoAtCode(pedido: Pedido, code: OrderCode, statuses: readonly StatusPedido[]): boolean {
  return (
    pedido.status_codigo === code ||
    statuses.some(({ id, codigo }) => id === pedido.status_id && codigo === code) ||
    statusSlug(pedido.status_descricao) === code
  );
}

/** Finished or cancelled: it keeps its status. */
export function isClosedPedido(pedido: Pedido, statuses: readonly StatusPedido[]): boolean {
  return isPedidoAtCode(pedido, 'finalizado', statuses) || isPedidoAtCode(pedido, 'cancelado', statuses);
}

export function withStatus(pedido: Pedido, { id, descricao, codigo }: StatusPedido): Pedido {
  return {
    ...pedido,
    status_id: id,
    status: descricao,
    status_descricao: descricao,
    status_codigo: codigo || statusSlug(descricao),
  };
}

/** Its quote has become one, or the job was sold. */
export function hasServiceOrder({ orcamento_status, os_id, os_status }: Pedido): boolean {
  return Boolean(os_id || os_status) || ['convertido_os', 'convertido', 'vendido'].includes(orcamento_status ?? '');
}

/** The status of a new pedido: the first that the board shows for work that isn't done. */
export function firstStatus(statuses: readonly StatusPedido[]): StatusPedido | undefined {
  return boardColumns(statuses).find((column) => !isFinishedColumn(column))?.status;
}
