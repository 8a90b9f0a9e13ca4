import { expect, test } from 'vitest';
import type { ContaPagar } from '../conta-pagar-record.ts';
import { hiddenBillText, presentMonth, urgentElsewhere } from './bill-filters.ts';

test('a saved bill that the board hides is said to be where it is', () => {
  const filters = presentMonth(new Date(2026, 11, 27));
  const textOf = (vencimento: string) => hiddenBillText({ vencimento, categoria_id: null }, filters);
  expect(textOf('2026-12-31')).toBeNull();
  expect(textOf('2027-01-05')).toContain('janeiro de 2027');
});

test('a new month tells of the bills that the last one left unpaid, and of those that the next one begins with', () => {
  const bills = [
    ['2026-12-30', 'vencida'],
    ['2026-12-31', 'pago'],
    ['2027-01-02', 'vencendo'],
    ['2027-02-01', 'vencendo'],
    ['2027-02-20', 'pendente'],
  ].map(([vencimento, status]) => ({ vencimento, status, categoria_id: null }) as ContaPagar);
  const elsewhere = urgentElsewhere(bills, presentMonth(new Date(2027, 0, 1)));
  expect(elsewhere.map(({ vencimento }) => vencimento)).toEqual(['2026-12-30', '2027-02-01']);
});
