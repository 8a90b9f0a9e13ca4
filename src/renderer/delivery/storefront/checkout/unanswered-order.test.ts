import { expect, test } from 'vitest';
import type { DeliveryCheckoutPayload } from '../api/public-order-record.ts';
import type { DeliveryBagLine } from '../page/storefront-state.ts';
import { changeToCheck, takeMadeOrder, withOrderId } from './unanswered-order.ts';

const line = (id: string) => ({ produto: { id } }) as DeliveryBagLine;

const send = (slug: string, products: string[], total_centavos: number) => {
  const itens = products.map((produto_id) => ({ produto_id }));
  return withOrderId(slug, { itens, total_centavos } as DeliveryCheckoutPayload, false).offline_id;
};

test.each([
  ['the first try', 5000, ['bolo'], 'sacola'],
  ['the last try', 7000, [], 'pedido'],
])('after a lost answer and a change, the server has %s', (slug, valor_total_centavos, leftOut, toCheck) => {
  const id = send(slug, ['pizza'], 5000);
  expect(send(slug, ['pizza', 'bolo'], 7000)).toBe(id);

  const left = takeMadeOrder(slug, { id: slug, valor_total_centavos }, [line('pizza'), line('bolo')]);
  expect(left.map(({ produto }) => produto.id)).toEqual(leftOut);
  expect(changeToCheck(slug)).toBe(toCheck);
  expect(send(slug, ['bolo'], 2000)).not.toBe(id);
});

test('an order that comes again unchanged leaves nothing to check', () => {
  expect(send('bar', ['pizza'], 5000)).toBe(send('bar', ['pizza'], 5000));
  expect(takeMadeOrder('bar', { id: 'igual', valor_total_centavos: 5000 }, [line('pizza')])).toEqual([]);
  expect(changeToCheck('igual')).toBe('');
});
