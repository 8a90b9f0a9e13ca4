import { expect, test } from 'vitest';
import { serviceDuration } from './service-duration.ts';

test.each([
  [0, 'Não informado'],
  [45, '45min'],
  [60, '1h'],
  [75, '1h 15min'],
])('%i minutes read "%s"', (minutes, text) => {
  expect(serviceDuration(minutes)).toBe(text);
});
