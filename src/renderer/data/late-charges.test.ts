/*
 * Checks days late, interest and fine against one set of terms and a fixed moment, so the results
 * don't move with the clock.
 */
import { expect, test } from 'vitest';
import { lateCharges, pendingWithCharges } from './late-charges.ts';

const terms = { juros_dia_percentual: '1.0', multa_percentual: 2, dias_carencia: 3 };
const today = new Date(2024, 4, 20, 23, 30);

// From 10 to 20 May are 10 days, less 3 of grace is 7: 10000 at 1% a day gives 700, and 2% once
// gives 200. For 50 centavos, 3.5 of interest rounds up to 4.
test.each([
  ['2024-05-10', 10_000, [7, 700, 200, 10_900]],
  ['2024-05-10T12:00:00', 10_000, [7, 700, 200, 10_900]],
  ['2024-05-10', 50, [7, 4, 1, 55]],
  ['2024-05-10', -1, [7, 0, 0, 0]],
  ['2024-05-17', 10_000, [0, 0, 0, 10_000]],
  ['2024-06-10', 10_000, [0, 0, 0, 10_000]],
  [null, 10_000, [0, 0, 0, 10_000]],
])('due on %s, %i centavos owe interest and a fine', (prazo_pagamento, open, charges) => {
  expect(Object.values(lateCharges({ ...terms, prazo_pagamento }, open, today))).toEqual(charges);
});

test('a payment owes what is open of it', () => {
  const payment = { ...terms, prazo_pagamento: '2024-05-10', valor_centavos: 15_000, recebido_centavos: '5000' };
  expect(pendingWithCharges(payment, today)).toBe(10_900);
});
