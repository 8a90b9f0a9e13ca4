import { expect, test } from 'vitest';
import { parseFilizola } from './parse-filizola.ts';

test.each([
  ['P 00500', 0.5, true],
  ['P+00500', 0.5, true],
  ['p00500', 0.5, true],
  ['ST,GS,+  0.500 kg', 0.5, true],
  ['US,GS,+  0.500 kg', 0.5, false],
  ['ST,US,+  0.500 kg', 0.5, false],
  ['ST,GS,  +  500 g', 0.5, true],
  ['0,750kg', 0.75, false],
  ['00500', 0.5, true],
  ['N00500', 0.5, true],
  ['000000', 0, true],
])('%s weighs %d kg', (frame, weight, stable) => {
  expect(parseFilizola(frame)).toEqual({ weight, stable });
});

test.each(['5', 'P-00500', 'NNNNN', '1234567', '2 kg', 'ST,GS,-  0.500 kg', 'ST,GS,-500 g'])(
  '%s holds none',
  (frame) => {
    expect(parseFilizola(frame)).toBeNull();
  },
);
