import { expect, test } from 'vitest';
import { answerCalls } from '../../../testing/server-answers.ts';
import { apiClient } from './api-client.ts';

test.for<[string, unknown, number | undefined, number]>([
  ['/vendas', {}, undefined, 60],
  ['/fiscal/nfce/emitir-agora', {}, undefined, 300],
  ['/uploads/imagem', new FormData(), undefined, 300],
  ['auth/logout', {}, 2000, 2],
])('no request waits for ever: %s', async ([path, body, timeout, seconds]) => {
  answerCalls();
  apiClient.defaults.adapter = async (config) => ({ data: {}, status: 200, statusText: 'OK', headers: {}, config });
  expect((await apiClient.post(path, body, { timeout })).config.timeout).toBe(seconds * 1000);
});
