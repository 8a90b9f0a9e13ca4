/*
 * Checks the note given for a saved bill that the board's filters keep out of sight.
 */
import { expect, test } from 'vitest';
import { hiddenBillText, presentMonth } from './bill-filters.ts';

test('a saved bill that the board hides is said to be where it is', () => {
  // Months count from 0, so 11 is December.
  const filters = presentMonth(new Date(2026, 11, 27));
  const textOf = (vencimento: string) => hiddenBillText({ vencimento, categoria_id: null }, filters);
  expect(textOf('2026-12-31')).toBeNull();
  expect(textOf('2027-01-05')).toContain('janeiro de 2027');
});
