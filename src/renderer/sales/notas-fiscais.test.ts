import { AxiosError, type AxiosResponse } from 'axios';
import { expect, test } from 'vitest';
import { answerCalls } from '../../../testing/server-answers.ts';
import { emitirNfeAgora } from './notas-fiscais.ts';

test.each<[string, unknown, boolean]>([
  ['is missing', { nota: null }, true],
  ['is cancelled', { nota: { status: 'cancelada' } }, true],
  ['is authorised', { nota: { status: 'autorizada' } }, false],
  ["can't be read", new AxiosError('', '', undefined, null, { status: 500 } as AxiosResponse), true],
  ['gets no answer', new AxiosError('Network Error'), false],
])('a sale whose NFC-e %s gets an NF-e: %o', async (_case, answer, isRequested) => {
  const sent = answerCalls(answer);
  await emitirNfeAgora('v1').catch(() => undefined);
  const request = ['POST /fiscal/nfe/emitir-agora', { venda_id: 'v1' }];
  expect(sent).toEqual(['GET /fiscal/nfce/venda/v1', ...(isRequested ? [request] : [])]);
});
