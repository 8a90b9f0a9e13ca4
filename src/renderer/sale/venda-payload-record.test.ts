import { expect, test } from 'vitest';
import { normalizeVendaCriada } from './venda-payload-record.ts';

const named = { id: 'v1', cliente_id: 'c1' };

test.each([
  [named, named],
  [{ id: ' ', vendaId: 'v1', clienteId: 'c1' }, named],
  [
    { venda: { venda_id: 'v1' }, nfce: null },
    { venda: { id: 'v1', cliente_id: undefined }, nfce: null },
  ],
])('a sale just made: %j', (answer, sale) => {
  expect(normalizeVendaCriada(answer as never)).toMatchObject(sale);
});
