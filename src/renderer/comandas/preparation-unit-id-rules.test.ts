import { expect, test } from 'vitest';
import { derivePreparationItemId } from './preparation-unit-id-rules.ts';

test.each([
  ['0a1b2c3d-4e5f-6789-abcd-ef0123456789', 3, '0a1b2c3d-4e5f-6789-abcd-000000000003'],
  ['0A1B2C3D-4E5F-6789-ABCD-EF0123456789', 12, '0a1b2c3d-4e5f-6789-abcd-00000000000c'],
  ['item 7', 1, 'e7000000-0000-0000-0000-000000000001'],
])('%s has %i as %s', (origin, unit, id) => {
  expect(derivePreparationItemId(origin, unit)).toBe(id);
});
