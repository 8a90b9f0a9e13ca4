import type { LoggedInCall, Resource } from '../../frame/resource.ts';
import { tellStatus } from '../live-messages.ts';
import { lojaOf } from '../loja.ts';
import { moveOrder, type ShopMove } from '../order-moves.ts';
import { shopOrder } from '../order-reader.ts';
import { pedidosDelivery } from '../records/pedidos-delivery.ts';

export const deliveryPedidosResource: Resource = ({ routes, store, channels }) => {
  routes.get('/delivery/pedidos/:id', ({ company, params }) => shopOrder(company.get(pedidosDelivery, params.id)));

  routes.post('/delivery/pedidos/:id/aceitar', (call) => move(call, call.params.id, 'aceito'));

  routes
    .withBody<{ motivo_recusa?: string }>()
    .post('/delivery/pedidos/:id/recusar', (call) =>
      move(call, call.params.id, 'recusado', call.body.motivo_recusa || 'Recusado pelo operador'),
    );

  routes
    .withBody<{ novo_status: 'preparando' | 'saiu_entrega' | 'entregue' }>()
    .patch('/delivery/pedidos/:id/status', (call) => move(call, call.params.id, call.body.novo_status));

  routes.post('/delivery/pedidos/notificacoes/visualizar', ({ company }) => {
    for (const { id } of company.list(pedidosDelivery, { where: { visto: false } })) {
      company.update(pedidosDelivery, id, { visto: true });
    }
    const message = { type: 'notificacoes_atualizadas', dados: { quantidade: 0 } };
    channels.send(String(company.companyId), 'delivery', message);
    return { count: 0 };
  });

  function move({ caller, company }: LoggedInCall, id: string, status: ShopMove, motivo?: string) {
    caller.demandPermission('delivery:listar');
    const pedido = moveOrder(lojaOf(store, String(company.companyId)), id, status, { motivo });
    tellStatus(channels, pedido);
    return shopOrder(pedido);
  }
};
