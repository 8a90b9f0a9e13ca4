/*
 * Checks which movement lastPurchase picks from a history, one table row per case; toBe wants the
 * very same object back, not an equal one.
 */
import { expect, test } from 'vitest';
import type { MovimentoEstoque } from './movements/movimentos-estoque-record.ts';
import { lastPurchase } from './purchase-rules.ts';

const entry = (custo_unitario_centavos: number | null, data_compra: string | null = null): MovimentoEstoque => ({
  ...{ tipo: 'entrada', quantidade: 1, motivo: null, criado_em: '' },
  ...{ custo_unitario_centavos, data_compra },
});
/**
 * Here given costs one centavo; corrected and undisclosed both lack a cost and differ in the
 * purchase date alone.
 */
const [given, corrected, undisclosed, bought] = [entry(1), entry(null), entry(null, '2026-03-01'), entry(450)];

test.for([
  ['after gifts', [given, entry(0), bought], bought],
  ['of gifts alone', [corrected, given, entry(0)], given],
  ['of a cost that nobody told', [undisclosed, bought], undisclosed],
  ['of corrections', [corrected], undefined],
] as const)('the last purchase %s', ([, history, last]) => {
  expect(lastPurchase(history)).toBe(last);
});
