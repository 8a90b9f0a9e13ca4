import { AxiosError, type InternalAxiosRequestConfig } from 'axios';
import { expect, test, vi } from 'vitest';
import { apiClient } from './api-client.ts';

test('a refused call can be logged: neither the token nor what was sent is in its failure', async () => {
  vi.stubGlobal('localStorage', { getItem: (key: string) => (key === 'token' ? 'token-secreto' : null) });
  const sent: string[] = [];
  apiClient.defaults.adapter = async (config: InternalAxiosRequestConfig) => {
    sent.push(JSON.stringify(config));
    const response = { config, data: { mensagem: 'Senha incorreta.' }, status: 401, statusText: '', headers: {} };
    throw new AxiosError('', 'ERR_BAD_REQUEST', config, null, response);
  };
  const { config, response } = await apiClient.post('auth/login', { senha: 'senha-secreta' }).catch((error) => error);
  expect(sent).toEqual([expect.stringMatching(/token-secreto.*senha-secreta|senha-secreta.*token-secreto/)]);
  expect(response.data.mensagem).toBe('Senha incorreta.');
  expect(JSON.stringify([config, response])).not.toContain('secret');
});
