import { AxiosError, type InternalAxiosRequestConfig } from 'axios';
import { beforeEach, expect, vi } from 'vitest';
import { test } from '../../../../testing/offline-station.ts';
import { apiClient } from '../api-client.ts';
import { renewLogin } from './reconnect.ts';
import { awaitsLogin, getCompanyId, isOfflineSession, keepPageForLogin } from './session.ts';

const rita = { identifier: 'rita', password: 'segredo' };
const bianca = { identifier: 'bianca', password: 'outro' };

beforeEach(() => {
  vi.stubGlobal('window', new EventTarget());
  apiClient.defaults.adapter = async (request: InternalAxiosRequestConfig) => {
    throw new AxiosError('Network Error', 'ERR_NETWORK', request);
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
});
