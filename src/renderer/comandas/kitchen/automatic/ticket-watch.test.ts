import type { AxiosAdapter } from 'axios';
import { expect, onTestFinished, test, vi } from 'vitest';
import { fakeLiveChannels } from '../../../../../testing/fake-sockets.ts';
import { preparationUnit } from '../../../../../testing/preparation-unit.ts';
import { answerCalls } from '../../../../../testing/server-answers.ts';
import { apiClient } from '../../../data/api-client.ts';
import { watchForTickets } from './ticket-watch.ts';

test('a ticket whose print the last run left unfinished comes out two minutes later, and once', async () => {
  fakeLiveChannels();
  onTestFinished(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });
  const cozinha = { modo_conexao: 'sistema', impressora_nome: 'Térmica', auto_imprimir: true };
  const print = vi.fn(async () => ({ ok: true }));
  vi.stubGlobal('tolvarinDesktop', { imprimirSilencioso: print });
  const answers = { cozinha, ja_impresso: false, historico: { id: 'r1' }, reservado: false };
  answerCalls(answers);
  const answerAll = apiClient.defaults.adapter as AxiosAdapter;
  apiClient.defaults.adapter = async (config) => {
    // The print log is away, so nobody else knows what came out.
    if (config.url?.endsWith('/historico')) throw new Error('Sem resposta');
    const answer = await answerAll(config);
    return config.url === '/itens-preparo' ? { ...answer, data: [preparationUnit('u1')] } : answer;
  };

  for (const reservado of [false, true]) {
    answers.reservado = reservado;
    // A new login begins a new watch.
    const stop = watchForTickets();
    await vi.advanceTimersByTimeAsync(60_000);
    answers.reservado = true;
    await vi.advanceTimersByTimeAsync(100_000);
    expect(print).toHaveBeenCalledTimes(1);
    stop();
  }
});
