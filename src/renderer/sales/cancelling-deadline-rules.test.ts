import { expect, test } from 'vitest';
import { isLateNfe } from './cancelling-deadline-rules.ts';

test.each([
  ['<dhEmi>2026-03-10T14:30:00-03:00</dhEmi>', false],
  ['<dhEmi>2026-03-10T14:29:59-03:00</dhEmi>', true],
  // Manaus is an hour behind.
  ['<dhEmi>2026-03-10T13:30:00-04:00</dhEmi>', false],
  ['<infNFe/>', false],
  [null, false],
])('on the next day at 14:30, the note of %s can no longer be cancelled: %s', (xml_autorizado, isLate) => {
  expect(isLateNfe({ xml_autorizado }, new Date('2026-03-11T14:30:00-03:00'))).toBe(isLate);
});
