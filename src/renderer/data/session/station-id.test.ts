import { afterEach, expect, test, vi } from 'vitest';
import { getStationId } from './station-id.ts';

afterEach(() => vi.unstubAllGlobals());

test('a page stays the same station where the browser keeps nothing', () => {
  vi.stubGlobal('window', {});
  for (const place of ['localStorage', 'sessionStorage']) vi.stubGlobal(place, null);
  const id = getStationId();
  expect(id).not.toBe('');
  expect(getStationId()).toBe(id);
});
