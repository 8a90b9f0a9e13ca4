import { expect, test } from 'vitest';
import { pathSegment } from './path-segment.ts';

test('an id stays one segment of the path', () => {
  expect(pathSegment('7891/../x?a=1')).toBe('7891%2F..%2Fx%3Fa%3D1');
  expect(pathSegment(12)).toBe('12');
});

test.each(['', '.', '..'])('"%s" would reach another resource and fails', (id) => {
  expect(() => pathSegment(id)).toThrow('O registro não tem um identificador válido.');
});
