/*
 * Checks how a failed write is sorted: possibly carried out, refused by the server, or neither of
 * the two.
 */
import { AxiosError, type AxiosResponse, CanceledError } from 'axios';
import { expect, test } from 'vitest';
import { isServerRefusal, isUnanswered } from './network-failure.ts';

/**
 * The checks read nothing of the response but its status, so the cast may leave out the rest.
 */
const answered = (status: number) =>
  new AxiosError('', undefined, undefined, undefined, { status, data: '' } as AxiosResponse);

// 502 is not below 500 and leaves the outcome open; 409 is, and counts as an answer. A cancelled
// request and a plain Error are neither.
test.each([
  ['a line that is lost', new AxiosError('', AxiosError.ERR_NETWORK), { isUnanswered: true, isServerRefusal: false }],
  ['a gateway', answered(502), { isUnanswered: true, isServerRefusal: false }],
  ['the server', answered(409), { isUnanswered: false, isServerRefusal: true }],
  ['the desktop station', new Error('Caixa fechado.'), { isUnanswered: false, isServerRefusal: false }],
  ['a session without connection', new CanceledError(), { isUnanswered: false, isServerRefusal: false }],
  ['nothing that tells', undefined, { isUnanswered: false, isServerRefusal: false }],
])('a write that fails by %s', (_what, failure, told) => {
  expect({ isUnanswered: isUnanswered(failure), isServerRefusal: isServerRefusal(failure) }).toEqual(told);
});
