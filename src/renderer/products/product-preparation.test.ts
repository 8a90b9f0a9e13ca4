import { expect, test } from 'vitest';
import { resolvePrepStationCode } from './product-preparation.ts';

test.each([
  ['the bar, when there is one', ['cozinha', 'bar'], 'bar'],
  ['else the first station', ['cozinha'], 'cozinha'],
  ['whatever its code', ['chapa', 'cozinha'], 'chapa'],
  ['the bar, when no station is known', [], 'bar'],
])('drinks are prepared at %s', (_name, codes, station) => {
  expect(
    resolvePrepStationCode(
      'bebida',
      codes.map((codigo) => ({ codigo })),
    ),
  ).toBe(station);
});
