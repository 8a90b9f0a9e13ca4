/*
 * Places one random order at the demo bar and announces it on the live channels, doing nothing if
 * the store refuses it.
 */
import { anyOf } from '../../demo/any-of.ts';
import { bar } from '../../demo/empresas.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { ServerContext } from '../../frame/resource.ts';
import { deliveryMenu } from '../delivery-menu.ts';
import { tellNewOrder } from '../live-messages.ts';
import { lojaOf } from '../loja.ts';
import { makeOrder } from '../order-making.ts';
import { demoOrder } from './demo-order.ts';

/** Someone orders from the bar's storefront, if it takes orders. */
export function receiveDeliveryOrder({ store, channels }: Pick<ServerContext, 'store' | 'channels'>): void {
  const loja = lojaOf(store, bar);
  const nome = anyOf(['Teresa Antunes', 'Caio Bernardes', 'Dona Lourdes', 'Igor Sampaio']);
  // One product from the current menu, in a quantity of 1, 2 or 3.
  const basket = { [anyOf(deliveryMenu(loja).produtos)?.nome]: 1 + Math.floor(Math.random() * 3) };
  try {
    // makeOrder runs first, so a refused order is never announced.
    tellNewOrder(channels, loja, makeOrder(loja, demoOrder(loja, basket, { nome, telefone: '(19) 99120-0417' })));
  } catch (error) {
    // A refusal is an ordinary outcome here; other errors go on to the caller.
    if (!(error instanceof Refusal)) throw error;
  }
}
