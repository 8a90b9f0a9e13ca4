/*
 * Takes an order that the shop itself enters, for instance one given by telephone. It checks the
 * permission and the store link, finds the customer by phone, makes the order and then announces
 * it to the live channels.
 */
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { whatsappNumber } from '../../settings/whatsapp.ts';
import { customersWith } from '../customer-accounts.ts';
import { tellNewOrder } from '../live-messages.ts';
import { lojaOf } from '../loja.ts';
import { makeManualOrder, type OrderForm } from '../order-making.ts';
import { createdOrder } from '../order-reader.ts';

export const deliveryPedidoManualResource: Resource = ({ routes, store, channels }) => {
  routes
    .withBody<OrderForm & { empresa_slug: string }>()
    .post('/delivery/pedidos/manual', ({ caller, company, body }) => {
      caller.demandPermission('delivery:listar');
      const loja = lojaOf(store, String(company.companyId));
      if (loja.settings.link_delivery !== body.empresa_slug) {
        throw new Refusal(409, 'LINK_MUDOU', 'O link do delivery mudou. Feche o pedido e comece de novo.');
      }
      // The form names no customer: the phone tells who it is.
      const known = customersWith(company, whatsappNumber(body.cliente_telefone));
      // Several customers may share a phone. The one with exactly the typed name wins, otherwise
      // the first found; with none, the order is made without a customer.
      const cliente = known.find(({ nome }) => nome === body.cliente_nome) ?? known[0];
      const pedido = makeManualOrder(loja, body, cliente);
      tellNewOrder(channels, loja, pedido);
      return createdOrder(pedido);
    });
};
