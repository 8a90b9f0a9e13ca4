/*
 * Checks that a status outside the known ones is handled without throwing: the order is not active
 * and can't change status.
 */
import { expect, test } from 'vitest';
import type { OrdemServicoStatus } from '../ordem-servico-record.ts';
import { canChangeStatus, isActiveServiceOrder } from './ordem-servico-rules.ts';

test('an order whose status is not known here can be looked at, and goes nowhere', () => {
  // The cast lets a value through that the type rules out, as a server could send one.
  const status = 'aguardando_peca' as OrdemServicoStatus;
  expect(isActiveServiceOrder({ status })).toBe(false);
  expect(canChangeStatus(status, 'concluida')).toBe(false);
});
