/*
 * Moves kept orders from one status to the next. The shop's own moves go through moveOrder and its
 * table of allowed origins, a payment through takePaidOrder, and the end of the payment time
 * through expireUnpaidOrders. All three write through withStatus, which extends the history and
 * brings the kitchen up to date.
 */
import type { DeliveryOrderStatus } from '../../src/renderer/delivery/pedido-delivery-record.ts';
import { Refusal } from '../frame/refusal.ts';
import type { Loja } from './loja.ts';
import { arrivalStatus } from './order-making.ts';
import { giveBack, receivePix } from './order-payment.ts';
import { followInKitchen } from './order-preparation.ts';
import { type PedidoDelivery, pedidosDelivery } from './records/pedidos-delivery.ts';

const PIX_MINUTES = 30;

/** From where the shop may bring an order to each status. */
const movesTo = {
  aceito: ['novo'],
  recusado: ['novo', 'aceito', 'preparando', 'em_preparo', 'pronto'],
  /** By the marketplace. */
  cancelado: ['novo', 'aceito', 'preparando', 'em_preparo', 'pronto'],
  preparando: ['aceito'],
  saiu_entrega: ['preparando', 'em_preparo', 'pronto'],
  entregue: ['saiu_entrega'],
} satisfies Partial<Record<DeliveryOrderStatus, DeliveryOrderStatus[]>>;

export type ShopMove = keyof typeof movesTo;

/** Of two operators who press at once, the second one is told so. */
export function moveOrder(
  loja: Loja,
  id: string,
  status: ShopMove,
  { motivo, now = new Date() }: { motivo?: string; now?: Date } = {},
): PedidoDelivery {
  const pedido = loja.company.get(pedidosDelivery, id);
  // A plain lookup would also find inherited names such as 'toString', so only the table's own
  // keys count.
  if (!Object.hasOwn(movesTo, status)) throw new Refusal(400, 'DADOS_INVALIDOS', 'Status inválido.');
  const from: DeliveryOrderStatus[] = movesTo[status];
  if (!from.includes(pedido.status)) {
    const mensagem = `O pedido #${pedido.numero_pedido} já mudou de status. Atualize a lista e confira.`;
    throw new Refusal(409, 'STATUS_INVALIDO', mensagem);
  }
  // The other moves leave the payment alone. Any move marks the order as seen, as someone has
  // dealt with it.
  if (status !== 'recusado' && status !== 'cancelado') return withStatus(loja, pedido, status, now, { visto: true });
  // Comes before the status is written: if it throws, the order keeps its old status and can be
  // tried again.
  const pagamento = giveBack(loja, pedido, now.toISOString());
  return withStatus(loja, pedido, status, now, { visto: true, motivo_recusa: motivo || null, pagamento });
}

/** The order's Pix was paid, so the shop gets it. */
export function takePaidOrder(loja: Loja, pedido: PedidoDelivery): PedidoDelivery {
  const { pagamento, status } = pedido;
  // A payment that is reported twice changes nothing the second time: no new history entry, no
  // second arrival.
  if (pagamento?.status === 'pago') return pedido;
  if (!pagamento || status !== 'aguardando_pagamento') {
    throw new Refusal(409, 'PIX_EXPIRADO', 'O prazo para pagar este pedido acabou.');
  }
  return withStatus(loja, pedido, arrivalStatus(loja), new Date(), { pagamento: receivePix(loja, pagamento) });
}

/** Ends what was not paid in time. Answers those orders. */
export function expireUnpaidOrders(loja: Loja): PedidoDelivery[] {
  const now = new Date();
  // At 15:00 this is 14:30, so orders made since then still have time to be paid.
  const latest = new Date(now.getTime() - PIX_MINUTES * 60 * 1000).toISOString();
  return loja.company
    .list(pedidosDelivery, { where: { status: 'aguardando_pagamento', criado_em: { to: latest } } })
    .map((pedido) => withStatus(loja, pedido, 'expirado', now));
}

function withStatus(
  loja: Loja,
  { id, historico_status }: PedidoDelivery,
  status: DeliveryOrderStatus,
  now: Date,
  changes: Partial<PedidoDelivery> = {},
): PedidoDelivery {
  const history = [...historico_status, { status, em: now.toISOString() }];
  // Status and history come after the changes, so a caller can't overwrite them. The kitchen gets
  // the same instant as the new history entry, as in keepOrder.
  const pedido = loja.company.update(pedidosDelivery, id, { ...changes, status, historico_status: history });
  followInKitchen(loja, pedido, now.toISOString());
  return pedido;
}
