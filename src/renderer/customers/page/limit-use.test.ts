import { expect, test } from 'vitest';
import { limitUse } from './limit-use.ts';

test.each([
  [50, 100, 50, 'low'],
  [80, 100, 80, 'medium'],
  [80.01, 100, 80.01, 'high'],
  [150, 100, 150, 'high'],
  [150, 0, 0, 'none'],
])('a debt of %d on a limit of %d takes %d percent: %s', (saldo_devedor, limite_devedor, percent, level) => {
  expect(limitUse({ saldo_devedor, limite_devedor })).toEqual({ percent, level });
});
