/*
 * Lets a shop import its iFood orders, ask for the reasons a cancellation may give, and cancel an
 * order with one of them. Each route first demands that the company has its iFood store set up. A
 * cancellation moves the order like any other status change and then announces it.
 */
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { demandIfoodStore } from '../../settings/ifood.ts';
import { importIfoodOrders } from '../ifood-orders.ts';
import { tellStatus } from '../live-messages.ts';
import { lojaOf } from '../loja.ts';
import { moveOrder } from '../order-moves.ts';
import { pedidosDelivery } from '../records/pedidos-delivery.ts';

/** The orders of the marketplace, which is in its test mode. */
export const ifoodPedidosResource: Resource = ({ routes, store, channels }) => {
  routes.post('/integracoes/ifood/sincronizar', ({ company }) => {
    demandIfoodStore(company);
    const imported = importIfoodOrders(store, channels, String(company.companyId));
    return { ativo: true, stats: { importados: imported.length, atualizados: 0 } };
  });

  routes.get('/integracoes/ifood/pedidos/:id/cancellationReasons', ({ company, params }) => {
    demandIfoodStore(company);
    company.get(pedidosDelivery, params.id);
    return cancellationReasons;
  });

  routes
    .withBody<{ motivo: { cancellationCode: string } }>()
    .post('/integracoes/ifood/pedidos/:id/cancel', ({ caller, company, params, body }) => {
      caller.demandPermission('delivery:listar');
      demandIfoodStore(company);
      // A body without a reason gives an undefined code, which matches no entry and ends in the
      // 400 below.
      const code = body.motivo?.cancellationCode;
      const reason = cancellationReasons.find(({ cancellationCode }) => cancellationCode === code);
      // The order is looked up only once the reason is known to be valid. Orders from elsewhere
      // are refused even with a valid code.
      if (!reason || company.get(pedidosDelivery, params.id).integracao_externa !== 'ifood') {
        throw new Refusal(400, 'DADOS_INVALIDOS', 'O iFood não aceitou o motivo do cancelamento.');
      }
      const loja = lojaOf(store, String(company.companyId));
      // The order keeps the description, not the code: 503 is passed on as "Item indisponível".
      tellStatus(channels, loja, moveOrder(loja, params.id, 'cancelado', { motivo: reason.description }));
    });
};

/**
 * May stand below its use, since the handlers read it only when a request arrives, after the
 * module has loaded.
 */
const cancellationReasons = [
  { cancellationCode: '501', description: 'Problemas de sistema' },
  { cancellationCode: '503', description: 'Item indisponível' },
  { cancellationCode: '506', description: 'Sem entregador disponível' },
];
