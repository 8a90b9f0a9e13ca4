import { AxiosError, type AxiosResponse } from 'axios';
import { expect, test } from 'vitest';
import { apiErrorMessage, toastApiError } from './api-error.ts';

const refusal = (data: unknown) =>
  new AxiosError('A solicitação foi recusada.', undefined, undefined, undefined, { data } as AxiosResponse);

test.each([
  [
    'message and detail',
    refusal({ mensagem: 'Caixa fechado.', detalhe: 'Abra o caixa.' }),
    'Caixa fechado.',
    'Abra o caixa.',
  ],
  ['message', refusal({ mensagem: 'Caixa fechado.', detalhe: null }), 'Erro ao vender', 'Caixa fechado.'],
  ['detail', refusal({ detalhe: 'Abra o caixa.' }), 'Erro ao vender', 'Abra o caixa.'],
  ['nothing', refusal(''), 'Erro ao vender', 'A solicitação foi recusada.'],
  ['no answer', new AxiosError('Sem conexão.'), 'Erro ao vender', 'Sem conexão.'],
  ['a fault of the program', new TypeError('data.map is not a function'), 'Erro ao vender', 'Tente de novo.'],
  ['a refusal of the browser', new DOMException('The quota has been exceeded.'), 'Erro ao vender', 'Tente de novo.'],
  ['no error at all', undefined, 'Erro ao vender', 'Tente de novo.'],
])('a failed call that tells %s', (_what, error, title, description) => {
  const shown: string[][] = [];
  toastApiError((...texts) => shown.push(texts), error, 'Erro ao vender', 'Tente de novo.');
  expect(shown).toEqual([[title, description]]);
});

test('there is always something to say', () => {
  expect(apiErrorMessage(null)).toBe('Ocorreu um erro.');
});
