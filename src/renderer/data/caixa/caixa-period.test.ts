import { expect, test } from 'vitest';
import { formatDateTimeBR } from '../dates.ts';
import { findCaixaPeriod } from './caixa-period.ts';

const friday = '2026-03-13';
const saturday = '2026-03-14';
const opened = `${friday}T18:00:00-03:00`;
// This device's, which is an hour behind.
const midnight = '14/03/2026, 01:00';

test.each([
  ['closed at night', `${saturday}T02:30:00-03:00`, '14/03/2026, 02:30', null],
  ['left open overnight', `${saturday}T10:00:00-03:00`, '14/03/2026, 05:00', '14/03/2026, 05:00'],
  ['still open', null, midnight, midnight],
  ['closed two days later', '2026-03-15T02:00:00-03:00', midnight, midnight],
])('a shift %s is cut once between its days', (_, closed, endOfFriday, startOfSaturday) => {
  const movimentos = [
    { tipo: 'abertura', criado_em: opened },
    ...(closed ? [{ tipo: 'fechamento', criado_em: closed }] : []),
  ];
  const shown = (time: Date | undefined) => (time ? formatDateTimeBR(time) : null);
  expect(shown(findCaixaPeriod(movimentos, friday)?.end)).toBe(endOfFriday);
  expect(shown(findCaixaPeriod(movimentos, saturday)?.start)).toBe(startOfSaturday);
});
