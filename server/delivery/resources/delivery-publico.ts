/*
 * Serves visitors without a shop login: they read a store's menu, check a coupon or a delivery
 * area, place an order and follow it. A store is found by its slug, and an order by its tracking
 * code or by its id together with its token. Reading an order first expires the unpaid ones of its
 * store, so a visitor does not see an outdated status. Changes made here are announced over the
 * live channels to the shop or the customer.
 */
import { once } from '../../frame/offline-changes.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Call, Resource } from '../../frame/resource.ts';
import { redeemCoupon } from '../coupons.ts';
import { customerOf } from '../customer-session.ts';
import { demandWithinArea } from '../delivery-area.ts';
import { tellCustomer, tellNewOrder, tellStatus } from '../live-messages.ts';
import { type Loja, lojaAt, lojaOf } from '../loja.ts';
import { makeOrder, type OrderForm } from '../order-making.ts';
import { expireUnpaidOrders, takePaidOrder } from '../order-moves.ts';
import { createdOrder, publicOrder } from '../order-reader.ts';
import { publicStore } from '../public-store.ts';
import { type PedidoDelivery, pedidosDelivery } from '../records/pedidos-delivery.ts';

/** The storefront and the tracking page, whose visitors have no login. */
export const deliveryPublicoResource: Resource = ({ publicRoutes, store, channels }) => {
  publicRoutes.get('/delivery/publico/:slug', ({ params }) => publicStore(lojaAt(store, params.slug)));

  publicRoutes
    .withBody<{ codigo: string; subtotal_centavos: number }>()
    .post('/delivery/publico/:slug/validar-cupom', ({ params, body }) => {
      const { company } = lojaAt(store, params.slug);
      // A subtotal that is missing or not a number counts as 0.
      const { cupom, desconto } = redeemCoupon(company, body.codigo, Number(body.subtotal_centavos) || 0);
      return { cupom: { codigo: cupom.codigo, valor_desconto_centavos: desconto }, mensagem: 'Cupom aplicado.' };
    });

  publicRoutes
    .withBody<{ cidade: string }>()
    .post('/delivery/publico/:slug/validar-area-entrega', ({ params, body }) =>
      demandWithinArea(lojaAt(store, params.slug), body),
    );

  publicRoutes
    .withBody<OrderForm & { empresa_slug: string; offline_id?: string }>()
    .post('/delivery/pedidos', ({ request, body }) => {
      const loja = lojaAt(store, String(body.empresa_slug));
      // Guests send no authorization header and order without an account. If the header is there,
      // the customer is resolved before the order is made.
      const cliente = request.headers.authorization ? customerOf(loja, request) : undefined;
      return once(loja, body.offline_id, () => {
        const pedido = makeOrder(loja, body, cliente);
        // Stands inside the callback, so the announcement is tied to the making of the order and
        // not to each request that arrives.
        tellNewOrder(channels, loja, pedido);
        return createdOrder(pedido);
      });
    });

  publicRoutes.get('/delivery/publico/rastreamento/:code', ({ params }) => {
    // The address names no company, so the code is looked up across all of them; the record found
    // then tells which store to load.
    const { empresa_id, id } = store.everything.first(pedidosDelivery, { where: { tracking_code: params.code } }) ?? {};
    if (!empresa_id || !id) throw unknownOrder();
    const loja = lojaOf(store, empresa_id);
    return publicOrder(loja, upToDate(loja, id));
  });

  publicRoutes.get('/delivery/publico/pedidos/:id/:slug', (call) => {
    const { loja, pedido } = orderOf(call);
    return publicOrder(loja, pedido);
  });

  publicRoutes.post('/delivery/publico/pedidos/:id/:slug/verificar-pagamento', (call) => {
    if (orderOf(call).pedido.pagamento?.status === 'pago') return;
    throw new Refusal(409, 'PAGAMENTO_NAO_LOCALIZADO', 'O pagamento ainda não foi localizado no gateway.');
  });

  publicRoutes.post('/delivery/publico/pedidos/:id/:slug/confirmar-pagamento-sandbox', (call) => {
    const { loja, pedido } = orderOf(call);
    const paid = takePaidOrder(loja, pedido);
    // Getting the same object back means that there was nothing to take. Returning here keeps a
    // repeated confirmation from announcing the order again.
    if (paid === pedido) return;
    tellNewOrder(channels, loja, paid);
    tellCustomer(channels, paid);
  });

  /** The order that a call names, for those who hold its token. */
  function orderOf({ params, query, request }: Call<'/:id/:slug'>): { loja: Loja; pedido: PedidoDelivery } {
    const loja = lojaAt(store, params.slug);
    const token = request.headers['x-delivery-tracking-token'] ?? query.tracking_token;
    // An unknown id and a wrong token end in the same 404. The check comes before upToDate, so a
    // caller without the token triggers no expiry.
    if (!token || loja.company.find(pedidosDelivery, params.id)?.tracking_token !== token) throw unknownOrder();
    return { loja, pedido: upToDate(loja, params.id) };
  }

  function upToDate(loja: Loja, id: string): PedidoDelivery {
    // Expires every overdue order of the store, not just the one asked for. The order is read
    // afterwards, so that it shows its own expiry.
    for (const expired of expireUnpaidOrders(loja)) tellStatus(channels, loja, expired);
    return loja.company.get(pedidosDelivery, id);
  }
};

function unknownOrder(): Refusal {
  return new Refusal(404, 'PEDIDO_NAO_ENCONTRADO', 'Pedido não encontrado.');
}
