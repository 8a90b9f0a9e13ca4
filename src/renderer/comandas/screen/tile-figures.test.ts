import { expect, test } from 'vitest';
import { runningTotal, timeSinceOpening } from './tile-figures.ts';

test.each([
  [['2026-03-10T21:40Z', '2026-03-10T20:55Z'], '01H05M'],
  [['2026-03-05T22:00Z'], '120H00M'],
  [['2026-03-10T22:03Z'], '00H00M'],
  [['ontem'], '--'],
])('comandas opened at %j have sat for %s', (openings, time) => {
  const comandas = openings.map((data_abertura) => ({ data_abertura }));
  expect(timeSinceOpening(comandas, Date.parse('2026-03-10T22:00Z'))).toBe(time);
});

test.each([
  [{ total_andamento_centavos: 0, total_centavos: 900 }, 0],
  [{ total_centavos: '1250' }, 1250],
  [{ total: 'R$ 1.234,50' }, 123_450],
])('%j comes to %i centavos', (comanda, centavos) => {
  expect(runningTotal(comanda)).toBe(centavos);
});
