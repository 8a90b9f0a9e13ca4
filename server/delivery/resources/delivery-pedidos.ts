/*
 * Gives the shop its delivery orders and lets it move them from acceptance to hand-over. The
 * routes that change a status share one function, which moves the order, sells it if it is handed
 * over, and then tells the live channels. Reading the list also does work that has come due:
 * unpaid orders expire and scheduled ones begin before anything is read.
 */
import { Refusal } from '../../frame/refusal.ts';
import type { LoggedInCall, Resource } from '../../frame/resource.ts';
import { daysInBrazil } from '../../frame/sao-paulo-time.ts';
import { demandOpenRegister } from '../../sales/cash-register.ts';
import { tellAllSeen, tellChange, tellStatus } from '../live-messages.ts';
import { lojaOf } from '../loja.ts';
import { expireUnpaidOrders, moveOrder, type ShopMove } from '../order-moves.ts';
import { shopOrder } from '../order-reader.ts';
import { sellOrder } from '../order-sale.ts';
import { type PedidoDelivery, pedidosDelivery } from '../records/pedidos-delivery.ts';
import { beginScheduledOrders } from '../scheduled-orders.ts';

export const deliveryPedidosResource: Resource = ({ routes, store, channels }) => {
  routes.get('/delivery/pedidos', ({ company, query }) => {
    const loja = lojaOf(store, String(company.companyId));
    // This and the next step come before the queries, so the list shows the statuses they leave.
    for (const expired of expireUnpaidOrders(loja)) tellStatus(channels, loja, expired);
    beginScheduledOrders(store, channels, String(company.companyId));
    const { status, cliente_id, data, data_inicio, data_fim } = query;
    const where = { status, cliente_id } as Pick<PedidoDelivery, 'status' | 'cliente_id'>;
    // A single data stands for both ends of the range and wins over data_inicio and data_fim.
    const days = daysInBrazil(data || data_inicio, data || data_fim);
    const placed = company.list(pedidosDelivery, { where: { ...where, criado_em: days } });
    // Those of an earlier day that were ordered for this one.
    const scheduled = company.list(pedidosDelivery, { where: { ...where, agendado_para: days } });
    // An order placed today for today is in both lists; keying by id keeps it once.
    const orders = new Map([...placed, ...scheduled].map((pedido) => [pedido.id, pedido]));
    return [...orders.values()].sort((a, b) => b.criado_em.localeCompare(a.criado_em)).map(shopOrder);
  });

  routes.get('/delivery/pedidos/:id', ({ company, params }) => shopOrder(company.get(pedidosDelivery, params.id)));

  routes.post('/delivery/pedidos/:id/aceitar', (call) => move(call, call.params.id, 'aceito'));

  routes
    .withBody<{ motivo_recusa?: string }>()
    .post('/delivery/pedidos/:id/recusar', (call) =>
      move(call, call.params.id, 'recusado', call.body.motivo_recusa || 'Recusado pelo operador'),
    );

  routes.withBody<{ novo_status: ShopMove }>().patch('/delivery/pedidos/:id/status', (call) => {
    const { novo_status } = call.body;
    // The declared type is not checked at run time, so the value is compared here. Accepting and
    // refusing have routes of their own and are not taken by this one.
    if (!['preparando', 'saiu_entrega', 'entregue'].includes(novo_status)) {
      throw new Refusal(400, 'DADOS_INVALIDOS', 'Status inválido.');
    }
    return move(call, call.params.id, novo_status);
  });

  routes.delete('/delivery/pedidos/:id', ({ caller, company, params }) => {
    caller.demandPermission('delivery:listar');
    const pedido = company.get(pedidosDelivery, params.id);
    const { status, numero_pedido } = pedido;
    // An order still under way or already delivered cannot be deleted, just one that came to
    // nothing.
    if (!['recusado', 'cancelado', 'expirado', 'falha_pagamento'].includes(status)) {
      throw new Refusal(409, 'PEDIDO_EM_USO', `O pedido #${numero_pedido} não foi recusado nem cancelado.`);
    }
    company.remove(pedidosDelivery, params.id);
    tellChange(channels, pedido);
  });

  routes.post('/delivery/pedidos/notificacoes/visualizar', ({ company }) => {
    for (const { id } of company.list(pedidosDelivery, { where: { visto: false } })) {
      company.update(pedidosDelivery, id, { visto: true });
    }
    tellAllSeen(channels, company);
    return { count: 0 };
  });

  // The move comes first, so an order that cannot take this step is refused before a sale is made.
  // If the register is closed, the refusal also undoes the move: the order stays 'saiu_entrega'.
  // The channels are told last, once nothing can be refused any more.
  function move(call: LoggedInCall, id: string, status: ShopMove, motivo?: string) {
    call.caller.demandPermission('delivery:listar');
    const loja = lojaOf(store, String(call.company.companyId));
    const pedido = moveOrder(loja, id, status, { motivo });
    if (status === 'entregue') {
      demandOpenRegister(call, 'concluir a entrega');
      sellOrder(call, loja, pedido);
    }
    tellStatus(channels, loja, pedido);
    return shopOrder(pedido);
  }
};
