import type { Resource } from '../../frame/resource.ts';
import { pedidosDelivery } from '../records/pedidos-delivery.ts';

export const deliveryPedidosResource: Resource = ({ routes, channels }) => {
  routes.get('/delivery/pedidos/:id', ({ company, params }) => company.get(pedidosDelivery, params.id));

  routes.post('/delivery/pedidos/notificacoes/visualizar', ({ company }) => {
    for (const { id } of company.list(pedidosDelivery, { where: { visto: false } })) {
      company.update(pedidosDelivery, id, { visto: true });
    }
    const message = { type: 'notificacoes_atualizadas', dados: { quantidade: 0 } };
    channels.send(String(company.companyId), 'delivery', message);
    return { count: 0 };
  });
};
