import { expect, test } from 'vitest';
import type { VendaGravada, VendaPayload } from '../venda-payload-record.ts';
import { differsFromSent, whatStands } from './earlier-try.ts';

const cash = { metodo: 'dinheiro', valor_centavos: 1000, troco_centavos: 500 };
const owed = { metodo: 'prazo', valor_centavos: 1790, troco_centavos: 0, prazo_pagamento: '2025-05-10' };
const sent: VendaPayload = {
  total: 27.9,
  cliente_id: 'rosa',
  usuario_id: null,
  empresa_id: null,
  items: [],
  pagamentos: [cash, owed],
};
const kept = { id: 'v', numero_venda: 12, total_centavos: 2790, cliente_id: 'rosa', pagamentos: [owed, cash] };

test.each<[string, Partial<VendaGravada>, boolean]>([
  ['the same payments in another order', {}, false],
  ['an answer that tells less', { cliente_id: undefined, pagamentos: undefined }, false],
  ['another total', { total_centavos: 2789 }, true],
  ['another customer', { cliente_id: null }, true],
  ['another method', { pagamentos: [cash, { ...owed, metodo: 'pix' }] }, true],
  [
    'another split',
    {
      pagamentos: [
        { ...cash, valor_centavos: 1790 },
        { ...owed, valor_centavos: 1000 },
      ],
    },
    true,
  ],
  ['other change', { pagamentos: [{ ...cash, troco_centavos: 0 }, owed] }, true],
  ['another due date', { pagamentos: [cash, { ...owed, prazo_pagamento: '2025-06-10' }] }, true],
])('a retry answered with %s', (_, changes, differs) => {
  expect(differsFromSent({ ...kept, ...changes }, sent)).toBe(differs);
});

test('the cashier is told what stands', () => {
  const told = whatStands({ ...kept, cliente_nome: 'Rosa' }, [{ codigo: 'prazo', nome: 'A prazo' }]);
  expect(told.replace(/\s/g, ' ')).toBe(
    'A venda 12 foi gravada com R$ 27,90 para Rosa: A prazo R$ 17,90 (vence em 10/05/2025), dinheiro R$ 10,00 (troco de R$ 5,00).',
  );
});
