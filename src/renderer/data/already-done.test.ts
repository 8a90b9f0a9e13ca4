import { AxiosError, type AxiosResponse } from 'axios';
import { expect, test } from 'vitest';
import { unlessAlreadyDone } from './already-done.ts';

const failure = (status?: number) =>
  new AxiosError('Recusado.', undefined, undefined, undefined, status ? ({ status } as AxiosResponse) : undefined);

test.each([
  ['cancelled by an earlier try', failure(409), async () => true, undefined],
  ['sold meanwhile', failure(409), async () => 'A comanda já foi fechada.', 'A comanda já foi fechada.'],
  ['still open', failure(403), async () => false, 'Recusado.'],
  ['unreadable', failure(409), async () => Promise.reject(new Error('Sem conexão')), 'Recusado.'],
  ['without an answer', failure(), async () => true, 'Recusado.'],
])('a refused cancellation of a record that is %s', async (_, error, readStanding, message) => {
  const outcome = unlessAlreadyDone(() => Promise.reject(error), readStanding);
  if (message) await expect(outcome).rejects.toThrow(message);
  else await expect(outcome).resolves.toBeUndefined();
});
