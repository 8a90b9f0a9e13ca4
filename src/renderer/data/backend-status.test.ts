import { afterEach, expect, test, vi } from 'vitest';
import {
  checkBackendHealth,
  getBackendStatus,
  markBackendOnline,
  recordHealthResult,
  subscribeBackendStatus,
} from './backend-status.ts';

afterEach(() => vi.unstubAllGlobals());

test('screens hear of the first check, and then only of a change', () => {
  const heard: boolean[] = [];
  subscribeBackendStatus(() => heard.push(getBackendStatus().isBackendOnline));
  for (const succeeded of [true, true, false, true, false, false, false, true]) recordHealthResult(succeeded);
  markBackendOnline();
  expect(heard).toEqual([true, false, true]);
});

test('connections that are held for good are renewed once the server answers on others', async () => {
  const renewConnections = vi.fn(async () => undefined);
  let answered: (credentials?: RequestCredentials) => boolean = () => false;
  const answer = async (_address: string, { credentials }: RequestInit) => {
    if (answered(credentials)) return new Response();
    throw new DOMException('signal timed out', 'TimeoutError');
  };
  vi.stubGlobal('tolvarinDesktop', { renewConnections });
  vi.stubGlobal('navigator', { onLine: true });
  vi.stubGlobal('fetch', vi.fn(answer));

  for (let check = 0; check < 4; check++) await checkBackendHealth();
  expect(getBackendStatus().isBackendOnline).toBe(false);
  expect(renewConnections).not.toHaveBeenCalled();

  let checks = 0;
  answered = () => checks++ > 0;
  await checkBackendHealth();
  await vi.waitFor(() => expect(checks).toBe(3));
  expect(renewConnections, 'a slow server that goes on').not.toHaveBeenCalled();

  answered = (credentials) => credentials === 'include';
  for (let check = 0; check < 3; check++) await checkBackendHealth();
  await vi.waitFor(() => expect(renewConnections).toHaveBeenCalledTimes(1));
});
