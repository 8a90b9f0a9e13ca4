import { expect, test } from 'vitest';
import { exceededLimit } from './credit-limit.ts';

test.each([
  ['reaches the limit', true, 500, 450, 50, false],
  ['passes it by a centavo', true, 500, 450, 50.01, true],
  ['reaches it with amounts that binary fractions miss', true, 3.3, 1.1, 2.2, false],
  ['has no limit', true, 0, 450, 900, false],
  ['has no part on credit', false, 500, 900, 50, false],
])('a sale that %s', (_, temPrazo, limite_devedor, saldo_devedor, valorVendaReais, needsOwner) => {
  const cliente = { nome: 'Helena', limite_devedor, saldo_devedor };
  expect(exceededLimit({ temPrazo, cliente, valorVendaReais }) !== null).toBe(needsOwner);
});
