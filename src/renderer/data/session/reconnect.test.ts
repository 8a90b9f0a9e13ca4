import { AxiosError, type InternalAxiosRequestConfig } from 'axios';
import { beforeEach, expect, vi } from 'vitest';
import { test } from '../../../../testing/offline-station.ts';
import { apiClient } from '../api-client.ts';
import { loginWithOfflineFallback } from './login.ts';
import { reconnectWithStoredCredentials, renewLogin } from './reconnect.ts';
import { awaitsLogin, getCompanyId, isOfflineSession, keepPageForLogin } from './session.ts';

const rita = { identifier: 'rita', password: 'segredo' };
const bianca = { identifier: 'bianca', password: 'outro' };
let waitedMs: number | undefined;

beforeEach(() => {
  vi.stubGlobal('window', new EventTarget());
  // A dead line refuses nothing: a request ends with its time.
  apiClient.defaults.adapter = async (request: InternalAxiosRequestConfig) => {
    waitedMs = request.timeout;
    throw new AxiosError('timeout exceeded', 'ETIMEDOUT', request);
  };
});

test('without the server, an expired login goes on with the one that the host keeps of the same user', async ({
  station,
}) => {
  const user = { id: 'dono', nome: 'Dona Rita', papel: 'proprietario' };
  await station.bridge.seedOfflineLogin({ ...bianca, user: { id: 'bianca', nome: 'Bianca', papel: 'proprietario' } });
  await station.bridge.seedOfflineLogin({ ...rita, user });
  localStorage.setItem('tolvarin_device_id', 'balcao');
  keepPageForLogin(true);
  expect(awaitsLogin()).toBe(true);

  await expect(renewLogin({ ...rita, password: 'errada' })).rejects.toThrow('Senha incorreta');
  await expect(renewLogin(bianca)).rejects.toThrow('Este login é de outra pessoa');
  expect(awaitsLogin()).toBe(true);

  await renewLogin(rita);
  expect([awaitsLogin(), isOfflineSession(), getCompanyId()]).toEqual([false, true, station.companyId]);
  expect(waitedMs, 'customers wait as well').toBeLessThanOrEqual(10_000);
});

test('a server too slow for whoever waits to log in still gets its station back', async ({ station }) => {
  await station.bridge.seedOfflineLogin({ ...rita, user: { id: 'dono', nome: 'Dona Rita', papel: 'proprietario' } });
  await loginWithOfflineFallback(rita.identifier, rita.password);
  expect([isOfflineSession(), waitedMs]).toEqual([true, 10_000]);

  await expect(reconnectWithStoredCredentials()).rejects.toThrow('demorou');
  expect(waitedMs).toBe(60_000);
});
