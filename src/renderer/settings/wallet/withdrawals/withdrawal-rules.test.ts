/*
 * Checks the withdrawal rules without a screen: the limits of an amount, the day a time belongs to
 * and the names of statuses.
 */
import { expect, test } from 'vitest';
import { amountWarning, localDayKey, withdrawalStatusLabel } from './withdrawal-rules.ts';

const wallet = { saldo_disponivel_centavos: 5000, saldo_em_saque_centavos: 0, saldo_sacado_centavos: 0 };

// Both limits are inclusive: 5000 and 1000 pass, 5001 and 999 don't. Without a minimum even 1
// passes.
test.for([
  [5000, 1000, null],
  [5001, 1000, expect.stringContaining('ultrapassa o saldo')],
  [1000, 1000, null],
  [999, 1000, expect.stringMatching(/saque minimo .* R\$\s10,00\.$/)],
  [1, undefined, null],
])('%s centavos out of 5000, at a minimum of %s', ([centavos, saque_minimo_centavos, warning]) => {
  expect(amountWarning(centavos, { ...wallet, saque_minimo_centavos })).toEqual(warning);
});

test('a withdrawal late at night belongs to its local day', () => {
  // Built from local parts, so it holds in any time zone: at UTC-3 the ISO string already reads 10
  // March.
  expect(localDayKey(new Date(2026, 2, 9, 23, 30).toISOString())).toBe('2026-03-09');
  expect(localDayKey('ontem')).toBe('');
});

test('statuses are named whatever their case, and unknown ones as they come', () => {
  expect(['AGUARDANDO_GATEWAY', 'Retido', ''].map(withdrawalStatusLabel)).toEqual([
    'Em transito',
    'Retido',
    'Pendente',
  ]);
});
